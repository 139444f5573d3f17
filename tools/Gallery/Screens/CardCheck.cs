using SDL;
using SkiaSharp;
using Vandrel.Desktop;
using Vandrel.Engine;
using Vandrel.Engine.Audio;
using Vandrel.Game;
using static SDL.SDL3;

namespace Vandrel.Gallery;

/// <summary>Paints pictures as the game does with a graphics card, or a driver that does its work, and finds those that look different without.</summary>
sealed unsafe class CardCheck : IGame, IDisposable
{
    const int WIDTH = 540, HEIGHT = 960;

    /// <summary>Edges differ a little on every card, so squares of pixels are compared.</summary>
    const int SQUARE = 6, MOST_STEPS = 16;

    readonly SDL_Window* window;
    readonly GpuPainter painter;
    readonly SKBitmap withCard = new(new SKImageInfo(WIDTH, HEIGHT, SKColorType.Rgba8888)), without = new(new SKImageInfo(WIDTH, HEIGHT, SKColorType.Rgba8888));
    SKPicture picture = null!;

    CardCheck()
    {
        Environment.SetEnvironmentVariable("VANDREL_GL", "1");
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException(SDL_GetError());
        GpuPainter.Prepare();
        window = SDL_CreateWindow("card"u8, WIDTH, HEIGHT, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        painter = GpuPainter.TryCreate(window) ?? throw new InvalidOperationException("No driver for OpenGL answers");
    }

    /// <param name="folder">Gets those that differ, with a card on the left.</param>
    /// <returns>How many differ.</returns>
    public static int Run(IEnumerable<Exhibit> exhibits, string folder)
    {
        using var check = new CardCheck();
        int seen = 0, different = 0;
        foreach (var exhibit in exhibits)
        {
            seen++;
            if (check.Compare(exhibit) is not (> MOST_STEPS and var steps)) continue;
            different++;
            Console.WriteLine($"{exhibit.name} differs by {steps} steps of colour");
            check.Save(Path.Combine(folder, exhibit.name.Replace('/', '-') + ".png"));
        }
        Console.WriteLine($"{seen} pictures with a graphics card, {different} of them different");
        return different;
    }

    int Compare(Exhibit exhibit)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(0, 0, WIDTH, HEIGHT));
        canvas.Clear(Col.Paper);
        canvas.Scale(Math.Min((float)WIDTH / exhibit.width, (float)HEIGHT / exhibit.height));
        canvas.ClipRect(SKRect.Create(exhibit.width, exhibit.height));
        exhibit.draw(canvas);
        picture = recorder.EndRecording();
        using (var surface = SKSurface.Create(without.Info, without.GetPixels(), without.RowBytes)) surface.Canvas.DrawPicture(picture);
        // First all is new, then only the corner: that takes another way to the window.
        var steps = Math.Max(Show(), Show());
        picture.Dispose();
        return steps;
    }

    int Show()
    {
        painter.Paint(this);
        painter.surface!.ReadPixels(withCard.Info, withCard.GetPixels(), withCard.RowBytes, 0, 0);
        return GetLargestDifference();
    }

    public void Draw(SKCanvas canvas, int width, int height, Changes? changes = null)
    {
        changes?.Add(picture, new SKRect(0, 0, width, height));
        changes?.AddMoving(new SKRect(0, 0, SQUARE, SQUARE));
        canvas.DrawPicture(picture);
    }

    int GetLargestDifference()
    {
        ReadOnlySpan<byte> a = withCard.GetPixelSpan(), b = without.GetPixelSpan();
        var largest = 0;
        for (var top = 0; top < HEIGHT; top += SQUARE)
            for (var left = 0; left < WIDTH; left += SQUARE)
                for (var channel = 0; channel < 3; channel++)
                {
                    var sum = 0;
                    for (var y = top; y < top + SQUARE; y++)
                        for (var x = left; x < left + SQUARE; x++)
                        {
                            var at = (y * WIDTH + x) * 4 + channel;
                            sum += a[at] - b[at];
                        }
                    largest = Math.Max(largest, Math.Abs(sum) / (SQUARE * SQUARE));
                }
        return largest;
    }

    void Save(string file) => Sheet.Draw([Show("with", withCard), Show("without", without)], 1, file);

    static Exhibit Show(string name, SKBitmap bitmap) => new(name, WIDTH, HEIGHT, canvas => canvas.DrawBitmap(bitmap, 0, 0, SKSamplingOptions.Default));

    public Mixer mixer => throw new NotSupportedException();
    public int targetFrameRate => 60;
    public bool hasQuit => false;
    public void Update(float dt, InputFrame input) { }
    public void DrawAround(SKCanvas canvas, int width, int height, Changes? changes = null) { }
    public void OnShown() { }
    public void OnFocus(bool gained) { }
    public void OnBackground(bool gone) { }
    public void OnQuit() { }

    public void Dispose()
    {
        painter.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}

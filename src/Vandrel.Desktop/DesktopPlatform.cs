using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Engine.Audio;
using Vandrel.Game;
using static SDL.SDL3;

namespace Vandrel.Desktop;

sealed unsafe partial class DesktopPlatform(UserFolder folder) : IPlatform
{
    /// <summary>The picture on the clipboard. It has to stay in place until another program has taken it.</summary>
    static byte[] copied = GC.AllocateArray<byte>(0, pinned: true);

    /// <summary>Older copies of the game, in case the newest is damaged.</summary>
    static readonly TimeSpan[] copyAges = [TimeSpan.FromMinutes(1), TimeSpan.FromMinutes(15), TimeSpan.FromHours(3), TimeSpan.FromDays(1)];

    public Preferences preferences { get; } = new(folder.File("preferences.json"), copyAges);

    public Preferences account { get; } = new(folder.File(Path.Combine("account", "account.json")), copyAges);

    public DateTime now => DateTime.UtcNow;

#if DEBUG
    public bool isDeveloper => true;
#endif

    public SoundShelf? OpenShelf() => SoundShelf.Open(folder.path);

    public string clipboard { set => SDL_SetClipboardText(value); }

    public bool keepAwake
    {
        // The game may ask from another thread; the system answers only the window's own.
        set => SDL_RunOnMainThread(value ? &StayAwake : &Sleep, 0, false);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void StayAwake(nint _) => SDL_DisableScreenSaver();

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Sleep(nint _) => SDL_EnableScreenSaver();

    public void Open(Uri link)
    {
        if (!SDL_OpenURL(link.AbsoluteUri)) Log.Write($"{link.Host} can't be opened: {SDL_GetError()}");
    }

    public void Notify(string title, string text)
    {
        if (SDL_ShowNotification(title, text, 0, 0, 0) == 0) Log.Once($"No notifications: {SDL_GetError()}");
    }

    [LibraryImport("SDL3", StringMarshalling = StringMarshalling.Utf8)]
    private static partial uint SDL_ShowNotification(string title, string message, nint image, nint actions, int count);

    public (string? file, bool isCopied) Share(SKImage picture, string name)
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return (Save(data, name), Copy(data.ToArray()));
    }

    static string? Save(SKData data, string name)
    {
        try
        {
            var pictures = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.Create), "Vandrel");
            Directory.CreateDirectory(pictures);
            var file = Path.Combine(pictures, $"{name}.png");
            for (var i = 2; File.Exists(file); i++) file = Path.Combine(pictures, $"{name} {i}.png");
            using var stream = File.Create(file);
            data.SaveTo(stream);
            return file;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Write($"The picture could not be saved: {error.Message}");
            return null;
        }
    }

    static bool Copy(byte[] png)
    {
        copied = GC.AllocateUninitializedArray<byte>(png.Length, pinned: true);
        png.CopyTo(copied, 0);
        fixed (byte* type = "image/png\0"u8)
            return SDL_SetClipboardData(&Give, null, 0, &type, 1);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static nint Give(nint _, byte* type, nuint* size)
    {
        *size = (nuint)copied.Length;
        return Marshal.UnsafeAddrOfPinnedArrayElement(copied, 0);
    }
}

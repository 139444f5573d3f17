using SkiaSharp;

namespace Vandrel.Engine.Characters;

/// <summary>Pictures and paints shared by all skeletons.</summary>
public static class SkinCache
{
    static readonly float[] Sizes = [0.25f, 0.35f, 0.5f, 0.7f, 1, 1.4f, 2, 3];
    static readonly Dictionary<(CharacterArt, int, float), SkinAtlas> Atlases = [];
    static readonly SKPaint Shadow = new()
    {
        Shader = SKShader.CreateRadialGradient(default, 1, [PartPainter.Ink.WithAlpha(120), PartPainter.Ink.WithAlpha(95), PartPainter.Ink.WithAlpha(0)], [0, 0.6f, 1], SKShaderTileMode.Clamp),
    };
    static readonly SKPaint Layer = new();
    static Look _layerLook;

    /// <summary>Draws a skin's pictures and computes the springs ahead of time, for a loading screen.</summary>
    public static void Prepare(CharacterArt art, int skin, float scale)
    {
        Atlas(art, skin, scale);
        foreach (var animation in art.Animations) SpringMotion.For(art, animation);
    }

    /// <summary>Frees all pictures, for example when a level ends.</summary>
    public static void Clear()
    {
        lock (Atlases)
        {
            foreach (var atlas in Atlases.Values) { atlas.Paint.Dispose(); atlas.Image.Dispose(); }
            Atlases.Clear();
        }
    }

    internal static SkinAtlas Atlas(CharacterArt art, int skin, float scale)
    {
        var size = Sizes[^1];
        foreach (var s in Sizes)
            if (s >= scale * 0.98f) { size = s; break; }
        lock (Atlases)
        {
            if (!Atlases.TryGetValue((art, skin, size), out var atlas))
                Atlases[(art, skin, size)] = atlas = new SkinAtlas(art, art.Skins[skin], size);
            return atlas;
        }
    }

    internal static SKPaint ShadowPaint(float alpha)
    {
        Shadow.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(alpha, 0, 1) * 255));
        return Shadow;
    }

    internal static SKPaint LayerPaint(in Look look)
    {
        if (look == _layerLook) return Layer;
        _layerLook = look;
        Layer.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(look.Alpha, 0, 1) * 255));
        Layer.ColorFilter?.Dispose();
        // A flash brightens colours more than the ink lines, so that the struck figure keeps its shape.
        float k = (1 + 0.9f * look.Flash) / 255f, add = 0.25f * look.Flash;
        Layer.ColorFilter = SKColorFilter.CreateColorMatrix(
        [
            look.Tint.Red * k, 0, 0, 0, add,
            0, look.Tint.Green * k, 0, 0, add,
            0, 0, look.Tint.Blue * k, 0, add,
            0, 0, 0, 1, 0,
        ]);
        return Layer;
    }
}

using SkiaSharp;

namespace Vandrel.Game;

/// <summary>Colours and signs of one kind of ring.</summary>
public sealed record RingLook(SKColor glow, SKColor rim, SKColor rimShade, SKColor face, SKColor faceShade, SKColor bar, SKColor barShade,
    string ring, string sign)
{
    static readonly Dictionary<string, RingLook> all = new()
    {
        ["totemLightning"] = Of("5CC8FF 8FD8FF 3F7FD0 7C6CF0 2A1F78 C9F2FF 3FA7F5", "ring/ring", "lightning/bolt"),
        ["totemFire"] = Of("FF8A3C FFC99A D0562F E0584C 5A1A34 FFE27A F4502E", "ring/ringred", "fire/fire"),
        ["totemIce"] = Of("B8F0FF F2FCFF 7FB4E0 6FB8F0 1F4A88 FFFFFF 7FD8F8", "ring/ringice", "ice/ice"),
        ["totemEarth"] = Of("B8E86A E4F0A8 7E9A44 B08A58 46331F E4FF8A 6DBB3F", "ring/ringearth", "earth/earth"),
    };

    public static RingLook Of(string ringId) => all[ringId];

    static RingLook Of(string colors, string ring, string sign)
    {
        var c = colors.Split(' ');
        return new(SKColor.Parse(c[0]), SKColor.Parse(c[1]), SKColor.Parse(c[2]), SKColor.Parse(c[3]), SKColor.Parse(c[4]), SKColor.Parse(c[5]),
            SKColor.Parse(c[6]), ring, sign);
    }
}

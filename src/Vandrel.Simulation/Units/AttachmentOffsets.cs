/*
 * Converts sizes and launch points from drawing units to battle coordinates. The table keeps
 * launch points unscaled and GetProjectileStart scales them on each call, whereas Init scales the
 * fields of a unit for good.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Where things leave a figure, in battle coordinates.</summary>
public static class AttachmentOffsets
{
    /// <summary>Figures are measured in units of their drawing; the battlefield is five times as large.</summary>
    public const float UNIT = 0.2f;

    /// <summary>
    /// Write new entries in drawing units, as they are multiplied by UNIT later. A negative x lies
    /// on the other side of the figure's origin.
    /// </summary>
    static readonly Dictionary<Projectile.Type, Vector2> projectileStarts = new()
    {
        [Projectile.Type.REVERSED_EXCALIBUR_MUD] = new(1.131f, 1.384f),
        [Projectile.Type.BOSS] = new(-1.6f, 2.2f),
        [Projectile.Type.APPLE] = new(1.44f, 0.63f),
        [Projectile.Type.APPLE_BOMBARD] = new(1.238f, 1.323f),
        [Projectile.Type.APPLE_AID] = new(1, 3),
        [Projectile.Type.DEREK_MAGIC_BALL] = new(0.9f, 0.7f),
        [Projectile.Type.DEREK_BOOK] = new(0.9f, 0.7f),
        [Projectile.Type.BOMBERMAN_DINAMIT] = new(1.73f, 1.736f),
        [Projectile.Type.BOMBERMAN_FIRE_CRACKER] = new(0.714f, 0.869f),
        [Projectile.Type.SHEELA] = new(1.362f, 0.782f),
        [Projectile.Type.SAM_BOTTLE] = new(1.365f, 1.845f),
        [Projectile.Type.SAM_AXE] = new(1.032f, 1.851f),
        [Projectile.Type.BLIND_ARCHER_ATTACK] = new(0.43f, 1.69f),
        [Projectile.Type.BLIND_ARCHER_AUTO] = new(0.32f, 1.49f),
        [Projectile.Type.BLIND_ARCHER_ULTI] = new(0.27f, 1.11f),
        [Projectile.Type.ELF_CORRUPTED] = new(-0.44f, 1.36f),
        [Projectile.Type.DWARF_CORRUPTED] = new(-1.622f, 1.692f),
        [Projectile.Type.HUMAN_CORRUPTED] = new(-0.859f, 1.363f),
        [Projectile.Type.MANGOLIES] = new(-2.28f, 1.72f),
        [Projectile.Type.GOBLIN_SACK] = new(0.9f, 0.7f),
        [Projectile.Type.GOBLIN_SMOKE_BOMB] = new(0.56f, 0.28f),
        [Projectile.Type.WARLOCK_ATTACK] = new(1.3f, 0.8f),
        [Projectile.Type.WARLOCK_SWARM] = new(-1.2f, 1.2f),
        [Projectile.Type.WARLOCK_REGRET] = new(0.25f, 2.75f),
        [Projectile.Type.SNAKE] = new(-1.5f, 0.7f),
        [Projectile.Type.WISE_SNAKE] = new(-1.3f, 1.7f),
        [Projectile.Type.BABU_SOUP] = new(-0.8f, 2),
        [Projectile.Type.BABU_TEA_CUP] = new(0.3f, 1.6f),
    };

    /// <summary>
    /// BOSS, at (-1.6, 2.2), becomes (-0.32, 0.44, 0). A type without an entry gives the zero
    /// vector, so its projectile gets no offset and no error is raised.
    /// </summary>
    public static Vector3 GetProjectileStart(Projectile.Type type) => new(projectileStarts.GetValueOrDefault(type) * UNIT, 0);

    /// <summary>Scales a figure that was just built.</summary>
    public static T Init<T>(T unit) where T : UnitHealthyDataBase
    {
        // Changes the unit itself and returns it for chaining. Call it once per unit: a second
        // call would shrink it again, to 0.04 of its drawn size.
        unit.height *= UNIT;
        unit.projectileTargetOffset *= UNIT;
        unit.projectileTargetRandomness *= UNIT;
        return unit;
    }
}

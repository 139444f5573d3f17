namespace Vandrel.Simulation;

/// <summary>A hero whose weapon has another id than its own holds a temporary one.</summary>
public static class WeaponIds
{
    public const int
        IDA_DEFAULT = 100, LENNY_DEFAULT = 101, SHEELA_DEFAULT = 102, BELLYLARF_ULTI = 103, HILT_DEFAULT = 104, BELLYLARF_DEFAULT = 105,
        SHEELA_ULTI = 106, LIA_ULTI = 107, SAM_ULTI = 108, LIA_DEFAULT = 109, BOOMER_DEFAULT = 110, DEREK_DEFAULT = 111,
        SAM_DEFAULT = 112, JIM_DEFAULT = 113, TAM_DEFAULT = 114, WARLOCK_DEFAULT = 115, GOBLIN_DEFAULT = 116, BABU_DEFAULT = 117,
        BABU_MELEE = 118, BABU_RANGE = 119, DRUID_DEFAULT = 120, DRUID_ULTI = 121;
}

/*
 * Builds marked-up strings for the screen and keeps no state. Each short helper puts one opening
 * colour tag before its text and END after it, so results can be nested or joined. GetCooldownText
 * combines such helpers with a text from LM, and RoundNumber rounds values to a chosen step.
 */
namespace Vandrel.Simulation;

/// <summary>Markup of the texts that players read: colours of the house palette, sizes, and rounded numbers.</summary>
public static class VM
{
    const string END = "</color>";

    /// <summary>
    /// Amount and time have equal values but are separate constants: changing one leaves the other
    /// as it is.
    /// </summary>
    public const string
        colorHexWhite = "<color=#FFFFFFFF>",
        colorHexGreen = "<color=#E0FB18FF>",
        colorHexAmount = "<color=#3A3312FF>",
        colorHexTime = "<color=#3A3312FF>",
        colorHexLevel = "<color=#4C8F14FF>",
        colorHexMerchant = "<color=#382606FF>",
        colorHexRuneBold = "<color=#8BA124FF>",
        colorHexArtifactUpgrade = "<color=#F2F254FF>",
        colorHexGenericDarkBrown = "<color=#554129FF>",
        colorHexCharmDescriptionUpgrade = "<color=#C8F53CFF>",
        colorHexCharmDescriptionStat = "<color=#FFE27AFF>",
        colorHexCharmActivationUpgrade = "<color=#ABE229FF>";

    /// <summary>
    /// The code comes without "#", which is added here: "FF0000FF" becomes &lt;color=#FF0000FF&gt;.
    /// </summary>
    public static string cs(string s, string hexCode) => $"<color=#{hexCode}>{s}{END}";

    public static string csw(string s) => colorHexWhite + s + END;
    public static string cas(string s) => colorHexWhite + s + END;
    public static string csg(string s) => colorHexGreen + s + END;
    public static string csa(string s) => colorHexAmount + s + END;
    public static string cst(string s) => colorHexTime + s + END;
    public static string csl(string s) => colorHexLevel + s + END;
    public static string csm(string s) => colorHexMerchant + s + END;
    public static string csr(string s) => colorHexRuneBold + s + END;
    public static string csart(string s) => colorHexArtifactUpgrade + s + END;
    public static string csdb(string s) => colorHexGenericDarkBrown + s + END;
    public static string cdu(string s) => colorHexCharmDescriptionUpgrade + s + END;
    public static string cds(string s) => colorHexCharmDescriptionStat + s + END;
    public static string cau(string s) => colorHexCharmActivationUpgrade + s + END;

    /// <summary>
    /// Takes an object, so a number can be passed directly; it is then written in the current
    /// culture, which LM sets with the language.
    /// </summary>
    public static string SizeText(object s, int size) => $"<size={size}>{s}</size>";

    /// <summary>The last line of a skill's description: its cooldown and what shortens it.</summary>
    public static string GetCooldownText(float cd, float cd_dec)
    {
        // The reduction is appended before cst wraps the whole, so its colour is nested inside
        // that of the time. Without a positive reduction the brackets are left out.
        var time = GameMath.GetTimeInSecondsString(cd);
        if (cd_dec > 0) time += csl(" (-" + GameMath.GetTimeInSecondsString(cd_dec) + ")");
        // The leading line break lets callers append the result straight to a description.
        return "\n" + LM.Get("SKILL_COOLDOWN", cst(time));
    }

    /// <param name="roundAmount">Steps per unit: 10 for tenths.</param>
    public static float RoundNumber(float number, float roundAmount) => GameMath.RoundToInt(number * roundAmount) / roundAmount;
    /// <summary>
    /// Math.Round sends halves to the even neighbour: 0.25 with 10 steps gives 2.5, then 2, then
    /// 0.2, while 0.75 gives 0.8.
    /// </summary>
    public static double RoundNumber(double number, double roundAmount) => Math.Round(number * roundAmount) / roundAmount;
}

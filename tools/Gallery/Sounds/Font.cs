using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>Letters of three by five dots, one bit per dot, rows from the top.</summary>
internal static class Font
{
    static readonly Dictionary<char, int> glyphs = Read(
        "0 75557|1 26227|2 71747|3 71717|4 55711|5 74717|6 74757|7 71111|8 75757|9 75717|" +
        "A 25755|B 65656|C 34443|D 65556|E 74647|F 74644|G 34553|H 55755|I 72227|J 11152|K 55655|L 44447|M 57755|N 65555|O 25552|" +
        "P 65644|Q 25563|R 65655|S 34216|T 72222|U 55557|V 55552|W 55775|X 55255|Y 55222|Z 71247|" +
        ". 00002|, 00024|- 00700|_ 00007|: 02020|/ 11244|% 51245|+ 02720|( 24442|) 21112|= 07070|* 05250|# 57575");

    public static int Glyph(char c) => glyphs.GetValueOrDefault(c);

    static Dictionary<char, int> Read(string text) =>
        text.Split('|').ToDictionary(entry => entry[0], entry => entry[2..].Aggregate(0, (bits, row) => bits << 3 | row - '0'));
}

namespace Vandrel.Engine.Audio;

/// <summary>
/// A kit is a set of sounds written once with * in place of a hero's name:
/// "kit sword" holds what follows until the next kit or "end kit"; "cast ruby : sword" makes the set for ruby.
/// </summary>
internal static class Kits
{
    public static IEnumerable<TextBlock> Expand(List<TextBlock> blocks)
    {
        var kits = new Dictionary<string, List<TextBlock>>();
        List<TextBlock>? open = null;
        foreach (TextBlock block in blocks)
        {
            if (block.Type == "kit") kits[block.Name] = open = [];
            else if (block.Type == "end") open = null;
            else open?.Add(block);
        }
        open = null;
        foreach (TextBlock block in blocks)
        {
            if (block.Type == "kit") open = kits[block.Name];
            else if (block.Type == "end") open = null;
            else if (open is not null) continue;
            else if (block.Type != "cast") yield return block;
            else
            {
                List<TextBlock> kit = kits.GetValueOrDefault(block.Parent ?? "") ?? throw new SoundTextException(block.Place, $"there is no kit '{block.Parent}'");
                foreach (TextBlock pattern in kit) yield return Fill(pattern, block.Name);
            }
        }
    }

    static TextBlock Fill(TextBlock pattern, string name) => pattern with
    {
        Name = pattern.Name.Replace("*", name),
        Parent = pattern.Parent?.Replace("*", name),
        Lines = [.. pattern.Lines.Select(line => line with { Content = line.Content.Replace("*", name) })],
    };
}

using System.Collections.Concurrent;
using Kestrune.Content;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// The shipped fonts. Each text names a family. A character that this family lacks is taken from another shipped one or, if none
/// has it, from the machine's own fonts.
/// </summary>
public static class Fonts
{
    public const string Latin = "Baloo 2";
    public const string Hebrew = "Fredoka";
    public const string Arabic = "Cairo";
    public const string World = "M PLUS Rounded 1c";

    private static readonly Family[] Shipped =
    [
        new(Latin, "Baloo2"),
        new(Hebrew, "Fredoka"),
        new(Arabic, "Cairo", lightness: 100, isJoined: true),
        new(World, "MPLUSRounded1c", lightness: 100),
    ];

    private static readonly ConcurrentDictionary<(int Block, int Weight), FontFace?> Borrowed = new();

    /// <summary>The font of a family with the nearest weight. An unknown family is replaced by <see cref="Latin"/>.</summary>
    internal static FontFace Find(string family, int weight)
    {
        foreach (var shipped in Shipped)
            if (shipped.Name == family)
                return shipped.Nearest(weight);
        return Shipped[0].Nearest(weight);
    }

    /// <summary>
    /// The wanted font or, if it lacks the character, another one that has it; the wanted one if none has it.
    /// </summary>
    internal static FontFace For(int codePoint, FontFace wanted, int weight)
    {
        if (wanted.Has(codePoint))
            return wanted;
        foreach (var family in Shipped)
            if (family.Nearest(weight) is var face && face.Has(codePoint))
                return face;
        // Asking the system is slow, but the answer nearly always holds for the whole block of characters.
        var borrowed = Borrowed.GetOrAdd((codePoint >> 8, weight), _ => Borrow(codePoint, weight));
        return borrowed ?? wanted;
    }

    private static FontFace? Borrow(int codePoint, int weight)
    {
        var style = new SKFontStyle(weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        var typeface = SKFontManager.Default.MatchCharacter(null, style, null, codePoint);
        return typeface == null ? null : new FontFace(typeface);
    }

    /// <summary>All weights of a font family. Each file is loaded when its weight is first needed.</summary>
    /// <param name="name">The family's name in styles.</param>
    /// <param name="prefix">The beginning of the names of the family's files.</param>
    /// <param name="lightness">How much lighter the family looks than the others at the same weight.</param>
    /// <param name="isJoined">Whether the letters of a word are connected, as in Arabic.</param>
    private sealed class Family(string name, string prefix, int lightness = 0, bool isJoined = false)
    {
        private readonly Lazy<(int Weight, Lazy<FontFace> Face)[]> _faces = new(() => List(prefix, isJoined));

        public string Name => name;

        public FontFace Nearest(int weight)
        {
            var faces = _faces.Value;
            var nearest = faces[0];
            foreach (var face in faces)
                if (Math.Abs(face.Weight - lightness - weight) < Math.Abs(nearest.Weight - lightness - weight))
                    nearest = face;
            return nearest.Face.Value;
        }

        private static (int, Lazy<FontFace>)[] List(string prefix, bool isJoined)
        {
            var folder = Path.Combine(ContentFolder.Path, "fonts");
            var files = Directory.GetFiles(folder, prefix + "_*.ttf");
            if (files.Length == 0)
                throw new FileNotFoundException($"The font {prefix} is missing in {folder}.");
            return
            [
                .. files.Select(f =>
                    (WeightOf(f), new Lazy<FontFace>(() => new FontFace(SKTypeface.FromFile(f), isJoined)))
                ),
            ];
        }

        /// <summary>Reads the weight from a font file's name, such as <c>Baloo2_800ExtraBold.ttf</c>.</summary>
        private static int WeightOf(string file) =>
            int.Parse(
                Path.GetFileName(file).Split('_')[1].AsSpan(0, 3),
                System.Globalization.CultureInfo.InvariantCulture
            );
    }
}

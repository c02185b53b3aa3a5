/*
 * Fills a list of 10,000 rows with made-up players, and shows a view of texts with its input
 * focused.
 */
namespace Kestrune.Gallery;

/// <summary>A long list, and texts in many languages.</summary>
public static class Widgets
{
    private static readonly string[] Names =
    [
        "Ines",
        "Kostas",
        "Noa",
        "Yusuf",
        "Mei",
        "Ragnhild",
        "Ştefan",
        "Olúfẹ́mi",
    ];
    private static readonly string[] Faces = ["fox", "bear", "panda", "owl", "tiger", "koala", "lion", "frog"];

    [Exhibit]
    public static void Leaderboard(Node screen)
    {
        var list = Views.Show("leaderboard", screen).Find<RecyclingList>()!;
        list.Bind = (row, i) =>
        {
            row.Child("rank")!.Get<Label>()!.Text = $"{i + 1:N0}";
            // The second name moves on only every eight rows, so pairs repeat after 64. Row 0 is
            // "Ines of Yusuf", row 8 "Ines of Mei".
            row.Child("player")!.Get<Label>()!.Text = $"{Names[i % 8]} of {Names[(i / 8 + 3) % 8]}";
            // As 5 and 8 share no factor, any eight rows in sequence show all eight faces,
            // starting with "panda" at row 0.
            row.Child("face")!.Get<Picture>()!.Sprite = Views.Package.Sprite(Faces[(i * 5 + 2) % 8]);
            row.Child("coins")!.Find<Label>()!.Text = $"{(10_000 - i) * 125:N0}";
        };
        list.Reset(10_000);
        list.Show(4_711, 0.5f);
    }

    [Exhibit]
    public static void Languages(Node screen)
    {
        // Keeps a sheet that is already set; a new one stays in place after this exhibit.
        SpriteSheets.Default ??= new Sheet();
        Views.Show("languages", screen).Find<TextInput>()!.Focus();
    }

    private sealed class Sheet : ISpriteSheet
    {
        /// <summary>
        /// Asks Has first, so that an unknown name gives null.
        /// </summary>
        public Sprite? Find(string name) => Views.Package.Pictures.Has(name) ? Views.Package.Sprite(name) : null;

        public Sprite? Find(int index) => null;
    }
}

/*
 * Links the font names that text maps use to the font families that labels draw with. When a
 * TextField follows the text map's font, it first checks that its label's present family is the
 * path of some entry here, then looks for the entry whose name equals the font given for the key,
 * and switches the label to that entry's path. A label in a family that is not listed therefore
 * keeps its font, as does one whose key names an unlisted font.
 */
namespace Kestrune.Client.UI;

/// <summary>The fonts that text maps can name.</summary>
public sealed class BgFont : Enumeration
{
    public static readonly BgFont Calibri = new("Calibri", "CALIBRI SDF");
    public static readonly BgFont CalibriBold = new("Calibri Bold", "CALIBRIB SDF");
    public static readonly BgFont Digital = new("Digital", "DIGITAL DISMAY SDF");
    public static readonly BgFont Gotham_Narrow_Medium = new("Gotham Narrow Medium", "GothamNarrow-Medium SDF");
    public static readonly BgFont Gotham_Narrow_Bold = new("Gotham Narrow Bold", "GothamNarrow-Bold SDF");
    public static readonly BgFont Gotham_Black = new("Gotham Black", "GOTHAM-BLACK SDF");
    public static readonly BgFont Gotham_Medium = new("Gotham Medium", "GOTHAM-MEDIUM SDF");
    public static readonly BgFont Gotham_Bold = new("Gotham Bold", "GOTHAM-BOLD SDF");
    public static readonly BgFont Gotham_Light = new("Gotham Light", "GOTHAM-LIGHT SDF");
    public static readonly BgFont Oswald = new("Oswald", "Oswald-Regular SDF");
    public static readonly BgFont Oswald_Bold = new("Oswald Bold", "Oswald-Bold SDF");
    public static readonly BgFont NUMBERS = new("NUMBERS", "NUMBERS SDF");
    public static readonly BgFont Pixel_LCD = new("Advanced Pixel LCD-7", "advanced_pixel_lcd-7 SDF");
    /// <summary>
    /// From here on, entries pass a base size above 0, which is what makes isBitmapFont true for
    /// them; Title_En has 18, while Calibri keeps the default of 0.
    /// </summary>
    public static readonly BgFont Title_En = new("TitleFont_en", "bitmapFont1", 18);
    public static readonly BgFont In_Game_Title = new("inGameTitleFont", "bitmapFont2", 23);
    public static readonly BgFont Timer_Numbers = new("TimerNumbersFont", "bitmapFont3", 21);
    public static readonly BgFont Promotion_Popup_Coins = new("PromotionPopupCoinsFont", "bitmapFont4", 17);
    public static readonly BgFont Title_En_Bold = new("TitleFont_en Bold", "bitmapFont5", 20);
    public static readonly BgFont Lobby_Triangles_Bottom = new("LobbyTrianglesFont_bottom", "bitmapFont6", 23);
    public static readonly BgFont Lobby_Triangles_Top = new("LobbyTrianglesFont_top", "bitmapFont7", 24);
    public static readonly BgFont Social_Titles_En = new("SocialTitlesFont_en", "bitmapFont8", 21);

    /// <summary>
    /// Private, so the fields above are the whole set of fonts. The name is compared exactly,
    /// including case and spaces, so it must be spelled as in the text maps, whatever the field is
    /// called.
    /// </summary>
    private BgFont(string name, string path, int baseSize = 0)
        : base(name)
    {
        this.path = path;
        this.baseSize = baseSize;
    }

    /// <summary>The name of the font family.</summary>
    public string path { get; }

    /// <summary>The size of the letters, for a font that consists of pictures; 0 for others.</summary>
    public int baseSize { get; }

    public bool isBitmapFont => baseSize > 0;
}

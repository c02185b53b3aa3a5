namespace Kestrune.Client.Game;

/// <summary>Finds out which special rules a game has. The server applies them; the client only shows them.</summary>
public static class GameVariantHelper
{
    public const string VARIANT_LUCKY_SEVEN = "X";
    public const string VARIANT_WILD = "W";
    public const string VARIANT_WILDER = "L";
    public const string VARIANT_TUTORIAL = "A";
    public const string VARIANT_TUTORIAL_VARIANT_ALTERNATIVE = "A";
    public const string VARIANT_TUTORIAL_VARIANT_ONBOARDING = "O";

    /// <summary>The variants of backgammon, and the games of the tutorial.</summary>
#pragma warning disable CS8981 // Everybody in the game's flow knows it by this name.
    public enum variant
#pragma warning restore CS8981
    {
        none = 0,
        wild = 1,
        wilder = 2,
        luckySeven = 3,
        tutorialAlternative = 4,
        tutorialOnboarding = 5,
        tutorialNewAlternative = 6,
    }

    /// <param name="variantStr">The server's letter for the variant; empty to use the variant of the current table.</param>
    /// <param name="tutorialModel">The lesson, if the game is one.</param>
    public static variant GetVariant(string? variantStr, GameTutorialModel? tutorialModel)
    {
        if (variantStr == "")
            variantStr = GetVariantStringByTable();
        return variantStr switch
        {
            VARIANT_LUCKY_SEVEN => variant.luckySeven,
            VARIANT_WILD => variant.wild,
            VARIANT_WILDER => variant.wilder,
            VARIANT_TUTORIAL when tutorialModel?.tutorialType is { Length: > 0 } type => GetTutorial(type),
            _ => variant.none,
        };
    }

    public static string GetVariantStringByTable()
    {
        var found = Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId)?.variant ?? "";
        Bg.Report($"GetVariantStringByTable variant is:{found}");
        return found;
    }

    public static bool IsInVariant(variant target)
    {
        var present = GetVariant(Bg.M.game.variant, Bg.M.game.tutorialModel);
        Bg.Report($"{nameof(IsInVariant)} variant is:{present}");
        return present == target;
    }

    public static bool InWildOrWilder() =>
        (Bg.M.game.variant ?? GetVariantStringByTable()) is VARIANT_WILD or VARIANT_WILDER;

    private static variant GetTutorial(string type)
    {
        if (type != VARIANT_TUTORIAL_VARIANT_ALTERNATIVE)
            return variant.tutorialOnboarding;
        var plan = Bg.C.schooling.planType;
        var resolved = plan == ePlanType.newAlternative ? variant.tutorialNewAlternative : variant.tutorialAlternative;
        Bg.Report($"[NEW_FTUE] GameVariantHelper.GetVariant tutorialType={type} planType={plan} resolved={resolved}");
        return resolved;
    }
}

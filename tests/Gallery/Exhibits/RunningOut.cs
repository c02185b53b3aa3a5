/*
 * Stages the popup that offers more of a good, such as rolls, gems or coins, once the player has
 * none left. An exhibit fills the lobby or opens a board first, has a feature's desk answer a few
 * codes through Ask where needed, and then calls Show. Show turns plain amounts into the JSON of a
 * zone with one to three offers, waits 60 frames, sets the good to 0 and opens the popup. The
 * exhibits work on the shared state in Bg.C and Bg.M.
 */
using System.Text.Json.Nodes;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The popups for a player who has run out of coins, gems, or what a feature needs.</summary>
public static class RunningOut
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 60;

    [Exhibit(After = 3)]
    public static void OutOfRolls(Node screen)
    {
        // The lobby is filled after the board has been opened, so level 25 and the balance of
        // 600,000 replace whatever opening the board has set.
        SampleDiceBoard.Open();
        SampleLobby.Fill(level: 25, balance: 600_000);
        var desk = Answers.From(host => new DiceBoardDesk(host));
        desk.Desk.Do(desk.Player, (_, progress) => progress.Items = 6);
        Ask(desk, "Q1", "Q3");
        Show(GoodMonopolyRoll.CODE, 25, 10);
    }

    [Exhibit(After = 3)]
    public static void OutOfSpins(Node screen)
    {
        Villages.Village(screen);
        SampleLobby.Fill(level: 25, balance: 600_000);
        Ask(Answers.From(host => new CraftingDesk(host)), "J2");
        Show(GoodCraftingSpins.CODE, 30, 12);
    }

    [Exhibit(After = 2)]
    public static void OutOfHammers(Node screen)
    {
        ShowLobby();
        var desk = Answers.From(host => new PickerDesk(host));
        desk.Desk.Do(desk.Player, (_, progress) => progress.Items = 1);
        Ask(desk, "P1", "P3");
        Show(GoodPicker.CODE, 15, 8);
    }

    [Exhibit(After = 2)]
    public static void OutOfGuesses(Node screen)
    {
        ShowLobby();
        var desk = Answers.From(host => new FormulaDesk(host));
        desk.Desk.Do(desk.Player, (_, progress) => progress.Items = 45);
        Ask(desk, "TA", "TC");
        Show(FormulaGuessGood.CODE, 25, 10);
    }

    [Exhibit(After = 2)]
    public static void OutOfTiles(Node screen)
    {
        ShowLobby();
        Ask(Answers.From(host => new TilesDesk(host)), "HA", "HB");
        Show(GoodTileMatchingFlips.CODE, 40, 15);
    }

    [Exhibit(After = 2)]
    public static void OutOfPieces(Node screen)
    {
        ShowLobby();
        Ask(Answers.From(host => new PuzzleDesk(host)), "BA", "BC");
        Show(GoodPuzzle.CODE, 40);
    }

    [Exhibit(After = 2)]
    public static void OutOfBalls(Node screen)
    {
        ShowLobby();
        Show(GoodBingoItem.CODE, 40);
    }

    [Exhibit(After = 2)]
    public static void OutOfGems(Node screen)
    {
        ShowLobby();
        Show(GoodGem.CODE, 20);
    }

    /// <summary>A click on the gems, below the level that opens the battle pass.</summary>
    [Exhibit(After = 2)]
    public static void OutOfGemsEarly(Node screen)
    {
        SampleLobby.Fill(level: 3, balance: 2_000);
        SampleLobby.Show();
        Show(GoodGem.CODE, 20);
    }

    [Exhibit(After = 2)]
    public static void OutOfCoins(Node screen)
    {
        ShowLobby(balance: 8_200);
        Show(GoodCoins.CODE, 7_500);
    }

    /// <summary>The player can't pay even the cheapest table, and sees what costs nothing.</summary>
    [Exhibit(After = 2)]
    public static void NoCoins(Node screen) => ShowFree(balance: 0, bonusIn: 0);

    [Exhibit(After = 2)]
    public static void NoCoinsTable(Node screen) => ShowFree(balance: 100, bonusIn: 0);

    [Exhibit(After = 2)]
    public static void NoCoinsLater(Node screen) => ShowFree(balance: 0, bonusIn: 1458);

    [Exhibit(After = 2)]
    public static void NoCoinsGuest(Node screen)
    {
        // Set before ShowFree, so that it already holds when the lobby is shown and the popup is
        // made.
        Bg.C.facebook.isAvailable = true;
        ShowFree(balance: 0, bonusIn: 1458);
    }

    /// <summary>Three offers, which are too many to stand side by side in their full size.</summary>
    [Exhibit(After = 2)]
    public static void OutOfCoinsThreeOffers(Node screen)
    {
        ShowLobby(balance: 8_200);
        Show(GoodCoins.CODE, 7_500, 20_000, 1_250_000);
    }

    private static void ShowFree(long balance, int bonusIn)
    {
        SampleLobby.Fill(level: 9, balance);
        // These values go in between Fill and Show, so the lobby is shown with them already set; a
        // bonusIn of 0 leaves no time to wait.
        Bg.M.bonus.hourlyBonusTimeForNextStage = bonusIn;
        Bg.M.lobby.newPurse = 2_000;
        SampleLobby.Show();
        Show(GoodCoins.CODE, 7_500);
    }

    private static void ShowLobby(long balance = 600_000)
    {
        SampleLobby.Fill(level: 25, balance);
        SampleLobby.Show();
    }

    private static void Ask<T>(DeskStand<T> desk, params string[] codes)
        where T : LocalServer.Features.FeatureDesk
    {
        foreach (var code in codes)
            desk.Ask(code);
    }

    /// <summary>
    /// The offers are parsed at once, but the popup opens 60 frames later, so an exhibit's After
    /// has to leave room for that wait. A forGems or forMore of 0 leaves that offer out.
    /// </summary>
    private static void Show(string good, int forMoney, int forGems = 0, int forMore = 0)
    {
        Bg.C.goods.LoadCommonBundle();
        // The comma is part of the text, so that the list of goods stays valid JSON when nothing
        // is added.
        var coins = good == GoodCoins.CODE ? "" : """,{"gTe":"C","quy":5000}""";
        var offers = new List<string>
        {
            $$$"""{"aId":2,"aVe":{"vae":"a","ePId":"a"},"dCt":{"cot":1.99,"pMe":50,"gLt":[{"gTe":"{{{good}}}","quy":{{{forMoney}}}}{{{coins}}}]}}""",
        };
        // Goes to the front, so that the offer for money stays last, where the copy below looks
        // for it.
        if (forGems > 0)
            offers.Insert(
                0,
                $$$"""{"aId":90,"aVe":{"vae":"b"},"dCt":{"gLt":[{"gTe":"{{{good}}}","quy":{{{forGems}}}}],"cGLt":[{"gTe":"G","quy":20}]}}"""
            );
        // Copies the offer for money and swaps the amount as text, so the digits of forMoney must
        // not turn up elsewhere in it. With 7,500, 20,000 and 1,250,000 the offers stand as
        // 20,000, 7,500 and 1,250,000, and the last keeps the price of 1.99.
        if (forMore > 0)
            offers.Add(offers[^1].Replace($"{forMoney}", $"{forMore}", StringComparison.Ordinal));
        var zone = IMSModelParser.ParseInteractionZone(
            "sample",
            JsonNode.Parse($$"""{"tId":"B80","acs":[{{string.Join(',', offers)}}]}""")!.AsObject()
        )!;
        FrameHooks.OnEnterFrame(
            Opened,
            () =>
            {
                // Emptied only now, because the lobby and the desk's answers come earlier and may
                // set the amount.
                Bg.M.goods.Set(good, 0);
                var popup = OutOfPopup.Create(Shortages.Of(zone)!, zone);
                // If a popup is active by now, the new one opens inside it; with only the lobby
                // there, it is displayed by itself.
                if (Bg.C.popups.activePopup is { } lounge)
                    BgIMSHandler.OpenPopupInsideFeature(popup, lounge);
                else
                    Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
            }
        );
    }
}

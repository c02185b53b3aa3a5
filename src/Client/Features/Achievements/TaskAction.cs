namespace Kestrune.Client.Features.Achievements;

/// <summary>The places to which tasks can lead, with the numbers that the server uses for them.</summary>
public enum TaskAction
{
    LobbyCloseAndContinue = 1,
    ShowRV = 2,
    Connect = 3,
    GoToLoginRoom = 4,
    LobbyLowestRoom1Star = 5,
    LobbyLowestRoom2Star = 6,
    LobbyLowestRoom3Star = 7,
    ToHyperVariantRoom = 8,
    ToC4PVariantRoom = 9,
    ToLucky7VariantRoom = 10,
    ToWildVariantRoom = 11,
    Album = 12,
    MiniGame = 13,
    RaceJoinLounge = 14,
    Picker = 15,
    Monopoly = 16,
    Bingo = 17,
    Crafting = 18,
    SNL = 19,
    PuzzleUsePieces = 20,
    MainBattlePassPurchasePlanOffer = 21,
    SpecialStickers = 22,
    TileMatch = 23,
    Formula = 24,
}

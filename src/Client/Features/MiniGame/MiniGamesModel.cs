namespace Kestrune.Client.Features.MiniGame;

/// <summary>The mini-games whose progress the server has told.</summary>
public sealed class MiniGamesModel
{
    public List<MiniGameModel> miniGames { get; } = [];

    /// <summary>The places at which there is a mini-game.</summary>
    public List<MiniGameModel.PlanType> activePlans { get; set; } = [];

    public Signal onMiniGamePlansChanged { get; } = new();

    public MiniGameModel? GetMiniGame(MiniGameModel.PlanType planType) =>
        miniGames.Find(game => game.planType == planType);

    /// <summary>Stores a mini-game, and removes the earlier one at the same place.</summary>
    public void AddMiniGame(MiniGameModel game)
    {
        miniGames.RemoveAll(known => known.planType == game.planType);
        miniGames.Add(game);
        onMiniGamePlansChanged.Raise();
    }

    public void ClearMiniGames()
    {
        miniGames.Clear();
        onMiniGamePlansChanged.Raise();
    }
}

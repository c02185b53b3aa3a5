namespace Kestrune.Client.Features.MiniGame;

/// <summary>The mini-games that the client knows.</summary>
public sealed class MiniGamesModel
{
    public List<MiniGameModel> miniGames { get; } = [];

    /// <summary>Places at which there is one.</summary>
    public List<MiniGameModel.PlanType> activePlans { get; set; } = [];

    public Signal onMiniGamePlansChanged { get; } = new();

    public MiniGameModel? GetMiniGame(MiniGameModel.PlanType planType) =>
        miniGames.Find(game => game.planType == planType);

    /// <summary>In the place of the one that was known there.</summary>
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

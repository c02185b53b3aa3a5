namespace Kestrune.Client.Tournaments;

/// <summary>The player's rings and cups, and the dice and boards among which they can choose.</summary>
public class TrophyCollectionModel
{
    public List<TrophyModel> trophies { get; set; } = [];

    public List<CupModel> cups { get; set; } = [];

    public List<DiceModel> dice { get; set; } = [];

    public List<BoardModel> boards { get; set; } = [new() { name = "DEFAULT BOARD" }];
}

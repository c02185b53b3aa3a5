namespace Kestrune.Client.Tournaments;

/// <summary>What the player has won and may choose from: trophies, cups, dice and boards.</summary>
public class TrophyCollectionModel
{
    public List<TrophyModel> trophies { get; set; } = [];

    public List<CupModel> cups { get; set; } = [];

    public List<DiceModel> dice { get; set; } = [];

    public List<BoardModel> boards { get; set; } = [new() { name = "DEFAULT BOARD" }];
}

namespace Kestrune.Client.Tournaments;

/// <summary>The rings of all tournaments, the player's cups, and the dice and boards among which the player can choose.</summary>
public class TrophyCollectionModel
{
    public List<TrophyModel> trophies { get; set; } = [];

    public List<CupModel> cups { get; set; } = [];

    public List<DiceModel> dice { get; set; } = [];

    public List<BoardModel> boards { get; set; } = [new() { name = "DEFAULT BOARD" }];
}

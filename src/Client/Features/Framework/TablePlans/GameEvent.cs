namespace Kestrune.Client.Features.Framework;

/// <summary>Something that can happen in a game, and how many items of a feature it is worth.</summary>
public class GameEvent
{
    public int gameEvent { get; set; }

    public int itemValue { get; set; }
}

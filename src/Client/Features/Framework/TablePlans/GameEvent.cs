namespace Kestrune.Client.Features.Framework;

/// <summary>Something that happens in a game and is worth items of a feature.</summary>
public class GameEvent
{
    public int gameEvent { get; set; }

    public int itemValue { get; set; }
}

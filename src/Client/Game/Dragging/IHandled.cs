namespace Kestrune.Client.Game;

/// <summary>An element of a <see cref="DragAndDropArea"/> that shows when it is lifted, refused or moved.</summary>
public interface IHandled
{
    /// <summary>Called when the player begins to carry the element.</summary>
    void Lift();

    /// <summary>Called when the player has tapped the element, but it can't go anywhere.</summary>
    void Refuse();

    /// <summary>Called before the element glides to another place.</summary>
    /// <param name="way">The distance to the other place.</param>
    /// <param name="seconds">The seconds that the element needs for the distance.</param>
    /// <param name="isReplaced">Whether an element of another kind takes the place of this one at the end.</param>
    /// <param name="delay">The seconds until the element sets out.</param>
    void Travel(float way, double seconds, bool isReplaced, double delay = 0);
}

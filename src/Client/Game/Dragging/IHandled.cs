namespace Kestrune.Client.Game;

/// <summary>An element of a <see cref="DragAndDropArea"/> that shows how it is handled.</summary>
public interface IHandled
{
    /// <summary>Called when the element is held above the others.</summary>
    void Lift();

    /// <summary>Called when somebody wants to move the element, but it may not go anywhere.</summary>
    void Refuse();

    /// <summary>Called when the element moves by itself; it lies down at the end.</summary>
    /// <param name="way">The length of the way.</param>
    /// <param name="seconds">The seconds that the way takes.</param>
    /// <param name="isReplaced">Whether an element of another kind takes the place of this one at the end.</param>
    /// <param name="delay">The seconds until the element sets out.</param>
    void Travel(float way, double seconds, bool isReplaced, double delay = 0);
}

namespace Kestrune.Client.Game;

/// <summary>An element of a <see cref="DragAndDropArea"/> that shows how it is handled.</summary>
public interface IHandled
{
    /// <summary>Somebody holds it above the others.</summary>
    void Lift();

    /// <summary>Somebody wants to move it, and it may not go anywhere.</summary>
    void Refuse();

    /// <summary>It goes by itself and lies down at the end.</summary>
    /// <param name="way">How far.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="isReplaced">An element of another kind takes its place there.</param>
    /// <param name="delay">Seconds until it sets out.</param>
    void Travel(float way, double seconds, bool isReplaced, double delay = 0);
}

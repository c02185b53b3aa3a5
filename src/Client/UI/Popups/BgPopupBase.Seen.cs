namespace Kestrune.Client.UI;

/// <summary>Notices when the player has seen the popup.</summary>
public abstract partial class BgPopupBase
{
    /// <summary>The frames from coming onto the screen until the player can see the popup: it is placed before it enters.</summary>
    private const int Appearance = 3;

    private readonly Signal _seen = new();

    /// <summary>
    /// Raised once, when the player sees the popup for the first time. A popup may be created, and even be added to the queue, and
    /// still be destroyed before that, for instance because a game begins. So what must be told counts as told only here.
    /// </summary>
    public event Action onSeen
    {
        add => _seen.Add(value);
        remove => _seen.Remove(value);
    }

    /// <summary>Whether the player has seen the popup, even if only for a moment.</summary>
    internal bool isSeen { get; private set; }

    /// <summary>Whether the popup has news that stays due until the player has seen it.</summary>
    /// <seealso cref="BgPopupExtensions.Tells"/>
    internal bool isNews { get; set; }

    /// <summary>Whether the popup has news that the player hasn't seen yet.</summary>
    internal bool isUntold => isNews && !isSeen;

    private void AwaitSight()
    {
        if (!isSeen)
            FrameHooks.OnEnterFrame(Appearance, NoteSight);
    }

    private void NoteSight()
    {
        if (isSeen || !isDisplayed || isLeaving)
            return;
        isSeen = true;
        _seen.Raise();
    }
}

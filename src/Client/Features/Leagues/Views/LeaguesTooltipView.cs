namespace Kestrune.Client.Features.Leagues;

/// <summary>
/// The tooltip in the lobby that tells what has happened in the leagues, or soon will: one thing at a time. News that the player
/// has closed stays closed until there is other news.
/// </summary>
public sealed partial class LeaguesTooltipView : Component
{
    /// <summary>The seconds for which the tooltip stays open.</summary>
    private const float Stay = 8;

    [FromView]
    private readonly Node _bubble = null!,
        _words = null!,
        _cta = null!,
        _goodsContainer = null!,
        _arrowGreen = null!,
        _arrowRed = null!;

    [FromView]
    private readonly Picture _leagueIcon = null!;

    [FromView]
    private readonly Panel _line = null!;

    [FromView]
    private readonly Label _bannerText = null!,
        _smallText = null!,
        _positionText = null!,
        _newCycleText = null!,
        _ctaText = null!;

    [FromView]
    private readonly Button _ctaButton = null!,
        _closeButton = null!;

    private News _shown;
    private News _dismissed;

    /// <summary>What the tooltip has told last, which isn't repeated before the player returns to the lobby.</summary>
    private News _said;

    /// <summary>Ends the tooltip; null while there is none.</summary>
    private Timer? _stay;

    private bool _isWaiting;

    /// <summary>Whether the player is closing the tooltip, which clears its news one after the other.</summary>
    private bool _isClosing;

    public Action? onCtaClicked { get; set; }

    /// <summary>Says whether the tooltip has to stay hidden now.</summary>
    public Func<bool>? isSuppressed { get; set; }

    /// <summary>Finds the badge that the tooltip shows for a league. While this is null, the lounge's badges are shown.</summary>
    public Func<int, Sprite?>? rankSpriteResolver { get; set; }

    private static BgLeaguesController Leagues => Bg.C.leagues;

    private static LeaguesEndCyclePopupModel? Result => Leagues.endCyclePopupModel;

    /// <summary>Whether the player has left the lobby, or a popup lies over it.</summary>
    private bool IsCovered => !Node.IsActiveInTree || Bg.C.popups.activePopup != null;

    public void Refresh()
    {
        if (IsDestroyed || _isClosing)
            return;
        var state = Leagues.ResolveTooltipState();
        var content = new News(state, GetSubject(state));
        if (
            isSuppressed?.Invoke() == true
            || content.State == LeaguesTooltipState.none
            || content == _dismissed
            || content == _said
        )
        {
            Hide();
            return;
        }
        _dismissed = default;
        if (content == _shown)
            return;
        // Below a popup the tooltip would disappear before anybody has read it.
        if (Bg.C.popups.activePopup != null)
        {
            WaitForPopups();
            return;
        }
        _shown = content;
        Show(content.State);
        Node.Get<Animator>()!.Play("enter");
        Timer.Dispose(ref _stay);
        // Only the time counts in which the player could read the news.
        _stay = new Timer(Stay, 1, FadeOut) { isHeld = () => !IsDestroyed && IsCovered }.Start();
    }

    /// <summary>
    /// Called when the player comes to the lobby: tells the last news again, unless the player has closed it.
    /// </summary>
    public void Wake()
    {
        _said = default;
        Refresh();
    }

    /// <summary>Writes the text again, in the player's new language.</summary>
    public void Translate()
    {
        if (_bubble.Active)
            Show(_shown.State);
    }

    public void Hide()
    {
        Timer.Dispose(ref _stay);
        _shown = default;
        _bubble.Active = false;
    }

    /// <summary>Closes the tooltip; false when it wasn't open.</summary>
    public bool TryClose()
    {
        if (!_bubble.Active)
            return false;
        OnCloseClicked();
        return true;
    }

    protected override void OnCreate()
    {
        _ctaButton.OnClick.Add(() => onCtaClicked?.Invoke());
        _closeButton.OnClick.Add(OnCloseClicked);
    }

    /// <summary>
    /// The subject of the tooltip's news: the number of the cycle whose prize waits, or the result that the server has sent; null
    /// without one. News with the same state and subject counts as the same.
    /// </summary>
    private static object? GetSubject(LeaguesTooltipState state) =>
        state is LeaguesTooltipState.endOfCycleChest or LeaguesTooltipState.endOfSeasonChest
            ? Leagues.GetUncollectedCycleChest()?.cycleIndex
            : Result;

    private void WaitForPopups()
    {
        if (_isWaiting)
            return;
        _isWaiting = true;
        FrameHooks.WaitWhile(
            () => !IsDestroyed && Bg.C.popups.activePopup != null,
            () =>
            {
                _isWaiting = false;
                // The player may have gone into a game from the popup, and would miss the news.
                if (!IsDestroyed && Node.IsActiveInTree)
                    Refresh();
            }
        );
    }

    private void FadeOut()
    {
        if (IsDestroyed)
            return;
        if (_shown.About is LeaguesEndCyclePopupModel)
            Leagues.NoteToldResult();
        _said = _shown;
        _shown = default;
        Node.Get<Animator>()!.Play("leave");
        Scene.After(
            0.16,
            () =>
            {
                if (!IsDestroyed && _shown == default)
                    _bubble.Active = false;
            }
        );
    }

    private void OnCloseClicked()
    {
        _dismissed = _shown;
        // The next news would otherwise be hidden at once, and count as seen.
        _isClosing = true;
        Leagues.ClearEndCyclePopup();
        Leagues.ClearLobbyNotifications();
        _isClosing = false;
        Hide();
    }

    /// <summary>
    /// What the tooltip tells. This is a record, since a tuple would compare the number of a cycle by reference.
    /// </summary>
    /// <param name="About">The subject that <see cref="GetSubject"/> finds.</param>
    private readonly record struct News(LeaguesTooltipState State, object? About);
}

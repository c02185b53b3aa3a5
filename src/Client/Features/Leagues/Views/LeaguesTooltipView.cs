namespace Kestrune.Client.Features.Leagues;

/// <summary>
/// Tells in the lobby what has happened in the leagues, or soon will: one thing at a time, and none again that the player has closed.
/// </summary>
public sealed partial class LeaguesTooltipView : Component
{
    /// <summary>Seconds.</summary>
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

    private (LeaguesTooltipState State, object? About) _shown;
    private (LeaguesTooltipState State, object? About) _dismissed;

    /// <summary>It has been said, and is said again when the player comes back.</summary>
    private (LeaguesTooltipState State, object? About) _said;

    private bool _isWaiting;

    public Action? onCtaClicked { get; set; }

    /// <summary>Something else needs the place.</summary>
    public Func<bool>? isSuppressed { get; set; }

    /// <summary>Gives a league's badge where that isn't the season's.</summary>
    public Func<int, Sprite?>? rankSpriteResolver { get; set; }

    private static BgLeaguesController Leagues => Bg.C.leagues;

    private static LeaguesEndCyclePopupModel? Result => Leagues.endCyclePopupModel;

    public void Refresh()
    {
        if (IsDestroyed)
            return;
        var state = Leagues.ResolveTooltipState();
        var content = (State: state, About: GetSubject(state));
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
        // Below a popup it would have gone before anybody has read it.
        if (Bg.C.popups.activePopup != null)
        {
            WaitForPopups();
            return;
        }
        _shown = content;
        Show(content.State);
        Node.Get<Animator>()!.Play("enter");
        Timer.Delay(Stay, Rest, () => IsDestroyed || _shown != content);
    }

    /// <summary>The player has come back to the lobby.</summary>
    public void Wake()
    {
        _said = default;
        Refresh();
    }

    /// <summary>Says the same in the player's new language.</summary>
    public void Translate()
    {
        if (_bubble.Active)
            Show(_shown.State);
    }

    public void Hide()
    {
        _shown = default;
        _bubble.Active = false;
    }

    /// <summary>Whether it was there, and is gone now.</summary>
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

    /// <summary>The same of another cycle is something new, but not because the next one has begun meanwhile.</summary>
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
                Refresh();
            }
        );
    }

    private void Rest()
    {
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
        Leagues.ClearEndCyclePopup();
        Leagues.ClearLobbyNotifications();
        Hide();
    }
}

namespace Kestrune.Client.Tournaments;

/// <summary>Base of the tiles for dice and boards that the player owns, with a button that chooses them.</summary>
public abstract class SkinTile : BgViewBehaviour
{
    /// <summary>
    /// The end of an animation, as a share of its length. A tile that was chosen earlier skips its animation to this point.
    /// </summary>
    private const float Settled = 1;

    [FromView]
    private readonly Button _useBtn = null!;

    [FromView]
    private readonly Node _inUseContainer = null!,
        _highlighted = null!;

    /// <summary>The text that says that the tile is in use; small tiles have no room for it.</summary>
    [FromView(Optional = true)]
    private readonly TextField? _inUseTxt = null;

    private bool _isWaitingChange;

    protected abstract bool isInUse { get; }

    protected abstract void ShowPicture();

    /// <summary>
    /// Asks the server to make the tile's dice or board the player's choice. Settled when it has answered or can't be
    /// asked.
    /// </summary>
    protected abstract IPromise Choose();

    protected void UpdateView()
    {
        var used = isInUse;
        _highlighted.Active = used;
        _useBtn.Node.Active = _useBtn.Interactable = !used;
        _inUseContainer.Active = used;
        _inUseTxt?.SetTextMapping("dice box view in use txt");
        _useBtn.SetTextMapping("dice box view use btn");
        Node.Get<Animator>()!.Play(used ? "selected" : "unselected", from: used && !_isWaitingChange ? Settled : 0);
        if (used)
            _isWaitingChange = false;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_useBtn.OnClick, Use);
        ShowPicture();
        UpdateView();
    }

    private void Use()
    {
        _isWaitingChange = true;
        _useBtn.Interactable = false;
        Choose()
            .OnSettled(() =>
            {
                // The server has refused or didn't hear of it: the player may try again.
                if (isDisplayed && !isInUse)
                    _useBtn.Interactable = true;
            });
    }
}

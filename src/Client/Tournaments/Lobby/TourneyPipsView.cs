namespace Kestrune.Client.Tournaments;

/// <summary>
/// Shows a place in the pyramid: the player who has reached it, or the pips left in the game that is played for it.
/// </summary>
public class TourneyPipsView : BgViewBehaviour
{
    [FromView]
    private readonly AvatarView _avatar = null!;

    [FromView]
    private readonly Node _avatarGlow = null!,
        _pipsContainer = null!;

    [FromView(Optional = true)]
    private readonly Node? _lineGlow = null;

    [FromView]
    private readonly TextField _tf = null!,
        _tf1 = null!,
        _nameTxt = null!;

    [FromView]
    private readonly Button _watchBtn = null!;

    /// <summary>What a place shows: a player, or the game that is played for it.</summary>
    public enum State
    {
        Avatar = 0,
        Pips = 1,
    }

    /// <summary>
    /// The number of the place in the pyramid. The winner's place is 1, and place k is reached from the places 2k and 2k + 1.
    /// </summary>
    public int pyramidPosIndex { get; set; }

    public TourneyPyramidPosModel? model { get; private set; }

    private static bool IsLeftToRight => Bg.M.text.dir == LangDir.LTR;

    private TextField pipsLeftTxt => IsLeftToRight ? _tf : _tf1;

    private TextField pipsLeftCountTxt => IsLeftToRight ? _tf1 : _tf;

    public void SetModel(TourneyPyramidPosModel place)
    {
        model = place;
        _avatar.Node.Active = place.type == TourneyPyramidPosModel.PosType.P;
        _avatar.SetModel(place);
    }

    public void SetState(State state)
    {
        RemoveListeners();
        var isGame = state == State.Pips;
        _pipsContainer.Active = _watchBtn.Node.Active = isGame;
        _avatar.SetInteractable(isGame);
        if (!isGame)
            return;
        // The face lies under the disc with the pips, and takes its clicks.
        _avatar.Node.Active = true;
        pipsLeftTxt.SetTextMapping("tourney pyramid pips left");
        _watchBtn.SetTextMapping("pyramid watch button");
        _watchBtn.Interactable = true;
        UpdatePipsText();
        listeners.Add(model!, nameof(TourneyPyramidPosModel.onUpdatePips), UpdatePipsText);
        listeners.AddOnce(_watchBtn.OnClick, SendWatchCommand);
        listeners.AddOnce(_avatar.onProfileClick, SendWatchCommand);
    }

    /// <summary>Writes a player's name below the face.</summary>
    public void ShowName(string name) => _nameTxt.SetName(name);

    public void SetAvatarGlow(bool on) => _avatarGlow.Active = on;

    public void SetLineGlow(bool on)
    {
        if (_lineGlow != null)
            _lineGlow.Active = on;
    }

    public void HideWatchButton()
    {
        _watchBtn.Node.Active = false;
        _avatar.SetInteractable(false);
    }

    public void UpdatePipsText() => pipsLeftCountTxt.text = $"{model!.pips}";

    public void SendWatchCommand()
    {
        _avatar.SetInteractable(false);
        _watchBtn.Interactable = false;
        Bg.C.comms.SendAsync(BgMessages.Create<WatchCommand>(model!.gameId, 1)).Catch(_ => SetState(State.Pips));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _pipsContainer.Active = _watchBtn.Node.Active = _avatar.Node.Active = false;
        SetAvatarGlow(false);
        SetLineGlow(false);
    }
}

using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>The card of one of the two players in the search popup. Without a player, it shows that the search goes on.</summary>
public class FindGamePlayerBox : BgViewBehaviour
{
    private const int MostLetters = 10;

    [FromView]
    private readonly AvatarView _avatarView = null!;

    [FromView]
    private readonly TextField _playerText = null!;

    [FromView]
    private readonly Node _bottomHolder = null!;

    [FromView]
    private readonly MultiImage _country = null!;

    [FromView]
    private readonly TextField _balance = null!;

    [FromView]
    private readonly Node _spinner = null!;

    /// <summary>Shows the colour of the player's checkers; missing in lessons.</summary>
    [FromView(Optional = true)]
    private readonly Panel? _checker = null;

    private IPlayerModel? _model;

    public void SetModel(IPlayerModel? model)
    {
        _model = model;
        if (isAddedToHierarchy)
            UpdateView();
    }

    /// <summary>Shows a checker of this player's colour at a corner of the player's picture.</summary>
    /// <param name="isAtLeft">Whether the checker lies at the left of the picture, as on the opponent's card.</param>
    public void ShowChecker(BgColor color, bool isAtLeft)
    {
        if (_checker == null)
            return;
        _checker.Node.Active = true;
        _checker.Painter = new CheckerPainter(BoardLook.Current.OfColor(color));
        var place = _checker.Node.ToParent.MapRect(_checker.Node.Bounds);
        if (!isAtLeft)
            return;
        _avatarView.Node.Find<Panel>()!.Painter = Bg.assets.content.Value<Painter>("their-face");
        _checker.Node.At(Node.Width - place.Right, place.Top, place.Width, place.Height);
    }

    public void SetNickName(string nickname) => _playerText.text = RichText.Escape(nickname.Shorten(MostLetters));

    public void SetCountry(string? country) => _country.SetFlagSprite(country);

    public void SetBalance() => _balance.text = Currency.Short(_model?.balance ?? 0);

    public void RemoveOpponentSpinTween() => _spinner.Active = false;

    public virtual void SetActivePlayerBalanceContainer(bool isActive) => _bottomHolder.Active = isActive;

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateView();
    }

    private void UpdateView()
    {
        _spinner.Active = _model == null;
        _avatarView.Node.Active = _model != null;
        SetActivePlayerBalanceContainer(_model != null);
        SetNickName(_model?.nickname ?? "");
        if (_model == null)
            return;
        _avatarView.SetModel(_model as IUserModel);
        SetCountry(_model.country);
        SetBalance();
    }
}

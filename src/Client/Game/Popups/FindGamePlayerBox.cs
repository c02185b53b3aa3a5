namespace Kestrune.Client.Game;

/// <summary>The card of one who is about to play. Without a player it waits for one.</summary>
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

    private IPlayerModel? _model;

    public void SetModel(IPlayerModel? model)
    {
        _model = model;
        if (isAddedToHierarchy)
            UpdateView();
    }

    public void SetNickName(string nickname) => _playerText.text = RichText.Escape(nickname.Max(MostLetters));

    public void SetCountry(string? country) => _country.SetFlagSprite(country);

    public void SetBalance() => _balance.text = Currency.Format(_model?.balance ?? 0, "", CurrencyFormat.SHORT_GROUP);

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

/*
 * Fills the panel from one player model when it is added, then lets listeners on that model keep
 * it current. SetModel has to come first, since OnAdded reads the model at once. The same class
 * serves both sides: the opponent's model selects the opponent's checker colour, and only the
 * player's own model gets listeners for name and level.
 */
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>The panel of one player: name, level, coins, and the colour of their checkers.</summary>
public class PlayerGameView : BgViewBehaviour
{
    private const int MostLetters = 10;

    [FromView]
    private readonly Node _coins = null!;

    [FromView]
    private readonly TextField _levelTxt = null!;

    [FromView]
    private readonly TextField _balanceTxt = null!;

    [FromView]
    private readonly TextField _nickname = null!;

    [FromView]
    private readonly Node _xpIcon = null!;

    [FromView]
    private readonly Panel _checker = null!;

    private IPlayerModel _model = null!;

    /// <summary>Sets the player of the panel; called before the panel is shown.</summary>
    public void SetModel(IPlayerModel model) => _model = model;

    protected override void OnAdded()
    {
        base.OnAdded();
        var isOpponent = _model == Bg.M.opponent;
        _levelTxt.text = Bg.C.game.IsTutorial() ? "1" : $"{_model.level}";
        ShowBalance(_model.balance);
        ShowName(_model.nickname);
        _checker.Painter = new CheckerPainter(
            BoardLook.Current.OfColor(isOpponent ? Bg.M.game.opponentColor : Bg.M.game.playerColor)
        );
        listeners.Add<long>(_model, nameof(IPlayerModel.onBalanceUpdate), ShowBalance);
        // These two events are named on PlayerModel, so the opponent's name and level stay as they
        // were read above.
        if (_model == Bg.M.player)
        {
            listeners.Add<string?>(_model, nameof(PlayerModel.onNicknameUpdate), ShowName);
            listeners.Add<int>(
                _model,
                nameof(PlayerModel.onLevelUpdate),
                level => _levelTxt.text = Bg.M.text.GetText("pgame level") + level
            );
        }
        // The level listener sets only the text, so a later level change doesn't bring the hidden
        // field back.
        if (!Bg.C.game.CanShowPlayerGameView())
            _levelTxt.Node.Active = _coins.Active = _xpIcon.Active = false;
    }

    private void ShowName(string? name) => _nickname.SetName((name ?? "").Shorten(MostLetters));

    private void ShowBalance(long balance) => _balanceTxt.text = Currency.Short(balance);
}

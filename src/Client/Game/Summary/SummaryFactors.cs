using System.Collections;
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>
/// Shows how the coins of a game came about: the stake, times the cube, times 2 for a gammon or 3 for a backgammon, plus the coins
/// for points. A voucher pays the player's stake, which is taken from a loss and added to a win.
/// </summary>
public sealed class SummaryFactors : Component
{
    private const double FirstDrops = 0.3,
        NextDrops = 0.12,
        DropTime = 0.12;

    /// <summary>The scale of the terms below which their names would be too small to read.</summary>
    private const float LeastForNames = 0.78f;

    [FromView]
    private readonly Node _terms = null!,
        _stake = null!,
        _byCube = null!,
        _byHeight = null!,
        _points = null!,
        _voucher = null!,
        _seam = null!;

    [FromView]
    private readonly StackLayout _sizes = null!;

    [FromView]
    private readonly Panel _cubeFace = null!,
        _checker = null!;

    [FromView]
    private readonly TextField _stakeText = null!,
        _stakeName = null!,
        _cubeName = null!,
        _heightName = null!,
        _pointsText = null!,
        _pointsName = null!,
        _voucherSign = null!,
        _voucherText = null!,
        _voucherName = null!,
        _note = null!,
        _remark = null!;

    /// <summary>
    /// The terms in the order in which they appear, each with the coins that the game makes up to this term. The last sum is what
    /// the game has brought or cost the player.
    /// </summary>
    private readonly List<(Node Term, long Sum)> _steps = [];

    private static GameModel game => Bg.M.game;

    private static long Voucher => game.usedVoucher ? game.gameBet : 0;

    /// <summary>The coins that the player has got from the opponent; negative after a lost game.</summary>
    private static long Won => game.gameBalance - Voucher;

    /// <summary>The coins for a new level that the game has brought. The player's balance includes them already.</summary>
    private static long ForLevel => Bg.M.player.level > game.lastLevel ? Bg.M.levelUp.bonusCoins : 0;

    private static long ForPoints => Math.Abs(game.coinsForPointsDeltaBalance);

    private static long ForStake => Math.Abs(Won) - ForPoints;

    /// <param name="remark">The text key of a remark about the experience, which takes the room of the terms' names; empty for none.</param>
    public void Show(string remark)
    {
        var (height, name) = game.winType switch
        {
            "G" => (2, "summary factor gammon"),
            "B" => (3, "summary factor backgammon"),
            _ => (1, ""),
        };
        var cube = FindCube(height);
        var due = game.gameBet * cube * height;
        _stakeText.text = Currency.Short(game.gameBet);
        _cubeFace.Painter = new CubePainter(cube);
        var loser = game.winner == BgColor.White ? BgColor.Black : BgColor.White;
        _checker.Painter = new CheckerPainter(BoardLook.Current.OfColor(loser)) { Count = height };
        _heightName.SetTextMapping(name);
        _pointsText.text = Currency.Long(ForPoints);
        _pointsName.SetTextMapping("coins for points end game txt 1", game.coinsForPointsDeltaPoints);
        _voucherSign.text = Won > 0 ? "+" : "−";
        _voucherText.text = Currency.Short(Voucher);

        _steps.Clear();
        Add(_stake, true, game.gameBet);
        Add(_byCube, cube > 1, Math.Min(game.gameBet * cube, ForStake));
        Add(_byHeight, height > 1, ForStake);
        Add(_points, ForPoints > 0, ForStake + ForPoints);
        Add(_voucher, Voucher > 0, Math.Abs(game.gameBalance));
        // The stake alone would only repeat the sum.
        _terms.Active = _seam.Active = _steps.Count > 1 && ForStake > 0 && ForStake <= due;
        _sizes.ScaleToFit();

        var isCapped = _note.Node.Active = _terms.Active && ForStake < due;
        if (isCapped)
            SayLimit(due);
        _remark.Node.Active = remark.Length > 0;
        _remark.SetTextMapping(remark);
        ShowNames(!isCapped && remark.Length == 0 && _sizes.Node.Scale.X >= LeastForNames);
    }

    /// <summary>Lets the terms drop in one after the other, and the sum change with them.</summary>
    public void Begin(TextField sum)
    {
        if (!_terms.Active)
            return;
        for (var i = 0; i < _steps.Count; i++)
        {
            var (node, after) = (_steps[i].Term, FirstDrops + i * NextDrops);
            node.Alpha = 0;
            node.Tween().Fade(1, DropTime).After(after);
            node.Tween().Scale(1, DropTime, Ease.InQuad, from: 1.5).After(after);
        }
        Run(Count());

        IEnumerator Count()
        {
            var now = _steps[0].Sum;
            sum.text = Currency.Long(now);
            yield return Wait.Seconds(FirstDrops + NextDrops);
            foreach (var (_, next) in _steps.Skip(1))
            {
                yield return sum.Node.Tween().Number(now, next, DropTime, n => sum.text = Currency.Long((long)n));
                now = next;
            }
        }
    }

    /// <summary>
    /// Finds the value of the cube for which the game was paid. A double that the loser hasn't accepted is on the cube already, but
    /// isn't paid.
    /// </summary>
    private static int FindCube(int height)
    {
        var accepted = game.UndoubledValue();
        var wasLeft = !string.IsNullOrEmpty(Bg.M.opponent.lossType);
        return wasLeft && ForStake == game.gameBet * accepted * height ? accepted : game.doubleValue;
    }

    private void Add(Node term, bool isShown, long sum)
    {
        term.Active = isShown;
        if (isShown)
            _steps.Add((term, sum));
    }

    /// <summary>
    /// Explains why less was paid than the factors make: a player had no more, or the game has a limit. How much was paid is added
    /// if it isn't the whole sum.
    /// </summary>
    private void SayLimit(long due)
    {
        var (own, their) = (Bg.M.player.totalBalance - ForLevel - Won, Bg.M.opponent.balance + Won);
        var why =
            Math.Min(own, their) >= due ? Bg.M.text.GetText("summary limit game")
            : own < their ? Bg.M.text.GetText("summary limit own")
            : Bg.M.text.GetText("summary limit theirs", RichText.Escape(Bg.M.opponent.nickname ?? ""));
        _note.text = ForStake == Math.Abs(game.gameBalance) ? why : $"{why}: {Currency.Long(ForStake)}";
    }

    private void ShowNames(bool areShown)
    {
        foreach (var name in new[] { _stakeName, _cubeName, _heightName, _pointsName, _voucherName })
            name.Node.Active = areShown;
        _terms.Height = areShown ? 86 : 58;
    }
}

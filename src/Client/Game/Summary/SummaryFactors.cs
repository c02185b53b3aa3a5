using System.Collections;
using System.Numerics;
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>
/// Shows how the coins of a game came about: the stake, times the cube, times 2 for a gammon or 3 for a backgammon.
/// </summary>
public sealed class SummaryFactors : Component
{
    private const double FirstDrops = 0.3,
        NextDrops = 0.12,
        DropTime = 0.12;

    [FromView]
    private readonly Node _terms = null!,
        _stake = null!,
        _timesCube = null!,
        _cube = null!,
        _timesHeight = null!,
        _height = null!,
        _seam = null!;

    [FromView]
    private readonly Panel _cubeFace = null!,
        _checker = null!;

    [FromView]
    private readonly TextField _stakeText = null!,
        _stakeName = null!,
        _cubeName = null!,
        _heightName = null!,
        _note = null!;

    /// <summary>
    /// The factors in the order in which they appear, each with the coins that the game makes up to this factor. The last sum
    /// is what the game has brought or cost the player.
    /// </summary>
    private readonly List<(Node[] Factor, long Sum)> _steps = [];

    private static GameModel game => Bg.M.game;

    /// <summary>The coins that the loser has paid the winner; those of the player's voucher don't belong to them.</summary>
    private static long Paid => Math.Abs(game.gameBalance - (game.usedVoucher ? game.gameBet : 0));

    /// <summary>The part of the coins that was paid for the stake and not for points.</summary>
    private static long PaidForStake => Paid - Math.Abs(game.coinsForPointsDeltaBalance);

    /// <param name="remark">The text key of a remark that is shown in place of the factors' names; empty for none.</param>
    public void Show(string remark)
    {
        var (height, name) = game.winType switch
        {
            "G" => (2, "summary factor gammon"),
            "B" => (3, "summary factor backgammon"),
            _ => (1, ""),
        };
        var (cube, isCapped) = FindCube(height);
        _stakeText.text = Currency.Short(game.gameBet);
        _timesCube.Active = _cube.Active = cube > 1;
        _cubeFace.Painter = new CubePainter(cube);
        _timesHeight.Active = _height.Active = height > 1;
        var loser = game.winner == BgColor.White ? BgColor.Black : BgColor.White;
        _checker.Painter = new CheckerPainter(BoardLook.Current.OfColor(loser)) { Count = height };
        _heightName.SetTextMapping(name);
        // The stake alone would only repeat the sum, unless points were paid, too.
        _terms.Active = _seam.Active = cube * height > 1 || PaidForStake < Paid;
        if (remark.Length > 0)
            _note.SetTextMapping(remark);
        else if (isCapped)
            SayLimit(game.gameBet * cube * height);
        Lay(remark.Length > 0 || isCapped);
        _steps.Clear();
        if (!_terms.Active)
            return;
        _steps.Add(([_stake], game.gameBet));
        if (cube > 1)
            _steps.Add(([_timesCube, _cube], game.gameBet * cube));
        if (height > 1)
            _steps.Add(([_timesHeight, _height], 0));
        _steps[^1] = (_steps[^1].Factor, Math.Abs(game.gameBalance));
    }

    /// <summary>Lets the factors drop in one after the other, and the sum grow with them.</summary>
    public void Begin(TextField sum)
    {
        if (_steps.Count == 0)
            return;
        for (var i = 0; i < _steps.Count; i++)
        {
            var after = FirstDrops + i * NextDrops;
            foreach (var node in _steps[i].Factor)
            {
                node.Alpha = 0;
                node.Tween().Fade(1, DropTime).After(after);
                node.Tween().Scale(1, DropTime, Ease.InQuad, from: 1.5).After(after);
            }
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
    /// Finds the value of the cube for which the game was paid; 0 if none explains the sum. The cube itself shows a higher
    /// value after a declined double. IsCapped is true if less was paid than the factors make.
    /// </summary>
    private static (int Cube, bool IsCapped) FindCube(int height)
    {
        if (game.gameBet <= 0 || Paid == 0)
            return (0, false);
        var cube = PaidForStake / (game.gameBet * height);
        if (cube * height * game.gameBet == PaidForStake && cube <= game.doubleValue && BitOperations.IsPow2(cube))
            return ((int)cube, false);
        return PaidForStake < game.gameBet * height * game.doubleValue ? (game.doubleValue, true) : (0, false);
    }

    /// <summary>Explains why less was paid than the factors make: a player had no more, or the table has a limit.</summary>
    private void SayLimit(long due)
    {
        var (own, their) = (Bg.M.player.balance - game.gameBalance, Bg.M.opponent.balance + game.gameBalance);
        if (Math.Min(own, their) >= due)
            _note.SetTextMapping("summary limit table");
        else if (own < their)
            _note.SetTextMapping("summary limit own");
        else
            _note.SetTextMapping("summary limit theirs", RichText.Escape(Bg.M.opponent.nickname ?? ""));
    }

    /// <summary>Shows either the names of the factors or a note in their place.</summary>
    private void Lay(bool hasNote)
    {
        _note.Node.Active = hasNote;
        foreach (var name in new[] { _stakeName, _cubeName, _heightName })
            name.Node.Active = !hasNote;
        _terms.Height = hasNote ? 58 : 86;
    }
}

using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>What is painted and written on the board: its materials, the pips left, and the stage of a tournament.</summary>
public partial class BoardView
{
    private const int TournamentLabels = 4;
    private const double QuietTime = 0.2;

    /// <summary>The left edges of the places for words on the felt.</summary>
    private const float LeftHalf = 166,
        RightHalf = 602;

    [FromView]
    private readonly Panel _bg = null!;

    [FromView]
    private readonly Panel _waterMarkbgLeft = null!;

    [FromView]
    private readonly Panel _waterMarkbgRight = null!;

    [FromView]
    private readonly TextField _playerPoints = null!;

    [FromView]
    private readonly TextField _opponentPoints = null!;

    [FromView("tournamentNames")]
    private readonly TextField[] _tournamentLabels = null!;

    [FromView]
    private readonly Node _tournamentNames = null!;

    /// <summary>The name of a table's own rules, and what they change. They stand beside the dice.</summary>
    [FromView]
    private readonly Node _tableRules = null!;

    [FromView]
    private readonly TextField _rulesTitle = null!,
        _rules = null!;

    /// <summary>The sign that says how many coins a point is worth, and leads to an explanation of points.</summary>
    [FromView]
    private readonly Button _coinsForPointsIndicator = null!;

    [FromView]
    private readonly TextField _coinsForPointsText = null!;

    /// <summary>Writes how many pips both sides still have to go.</summary>
    public void UpdatePointsToWin()
    {
        _playerPoints.text = $"{game.playerPointsToWin}";
        _opponentPoints.text = $"{game.opponentPointsToWin}";
    }

    /// <summary>Shows or ends the offer of a double. Meanwhile, the dice and the words on the felt are hidden.</summary>
    public void ShowOffer(bool isOpen)
    {
        if (_doubleCube.isOffered && !isOpen)
            _doubleCube.Settle();
        else if (isOpen)
            _doubleCube.Offer();
        else
            return;
        foreach (var node in Ornaments.Append(dice.Node))
            node.Tween().Fade(isOpen ? 0 : 1, QuietTime);
    }

    /// <summary>Shows or hides what is painted and written on the felt, to make room for other words there.</summary>
    public void ShowOrnaments(bool isShown)
    {
        foreach (var node in Ornaments)
            node.Alpha = isShown ? 1 : 0;
    }

    /// <summary>The pictures and words on the felt between the points.</summary>
    private IEnumerable<Node> Ornaments =>
        [
            _waterMarkbgLeft.Node,
            _waterMarkbgRight.Node,
            _rulesTitle.Node,
            _rules.Node,
            .. _tournamentLabels.Select(label => label.Node),
        ];

    private void ShowSurface()
    {
        _bg.Painter = new BoardPainter(BoardLook.Current.Board);
        // In a tournament the name of the cup stands where the watermark is otherwise.
        _waterMarkbgLeft.Node.Active = _waterMarkbgRight.Node.Active = Bg.M.gameCollection.tableType.IsCash();
        _waterMarkbgLeft.Painter = _waterMarkbgRight.Painter = new WatermarkPainter();
        UpdatePointsToWin();
        ShowRules();
        _coinsForPointsIndicator.Node.Active = game.coinsForPointsRate >= 1;
        listeners.Add(_coinsForPointsIndicator.OnClick, ExplainPoints);
        _coinsForPointsText.SetTextMapping(
            "coins for points board indication",
            Currency.Short(game.coinsForPointsRate)
        );
        ShowTournamentStage();
    }

    private void ShowRules()
    {
        var table = Bg.M.gameCollection.tableType.IsCash()
            ? Bg.M.lobby.GetTableById(Bg.M.gameCollection.tableId)
            : null;
        _rules.text = table?.DescribeRules() ?? "";
        _rulesTitle.SetTextMapping($"table variant {table?.GetRules()}");
        _waterMarkbgLeft.Node.Active = _waterMarkbgRight.Node.Active &= _rules.text == "";
        listeners.Add<DiceView.DiceLayout>(dice, nameof(DiceView.onLayout), PlaceWords);
    }

    /// <summary>
    /// Moves the rules to the half of the board in which no dice lie. While both sides throw for the start, nothing is written
    /// there but who begins.
    /// </summary>
    private void PlaceWords(DiceView.DiceLayout layout)
    {
        var x = layout == DiceView.DiceLayout.Player ? LeftHalf : RightHalf;
        var alpha = layout == DiceView.DiceLayout.Vs ? 0 : 1;
        _tournamentNames.Tween().Fade(alpha, QuietTime);
        if (_tableRules.Position.X == x && _tableRules.Alpha == alpha)
            return;
        _tableRules.Position = new SKPoint(x, _tableRules.Position.Y);
        _tableRules.Tween().Fade(alpha, QuietTime, from: 0);
    }

    private static void ExplainPoints() =>
        Bg.C.popups.DisplayPopup(() => CoinsForPointsInfoPopup.CreateAsync(), PopupDisplayMode.ShowAndRemove);

    private void ShowTournamentStage()
    {
        foreach (var label in _tournamentLabels)
            label.Node.Active = false;
        if (_tournamentLabels.Length < TournamentLabels)
        {
            Bg.ReportError("No 4 texts label names exist under _tournamentNamesContainer");
            return;
        }
        if (!Bg.M.gameCollection.tableType.IsTournament() || Bg.M.tournament.activeRound is not { } round)
            return;
        var names = TournamentName.Halves(Bg.M.tournament.boardName ?? "");
        for (var i = 0; i < names.Length; i++)
            ShowLabel(i).text = names[i];
        var isRegular = Bg.M.tournament.IsRegular;
        var set = isRegular ? round.CurrentSet(game.isWatchGame ? Bg.M.opponent.internalUserId : 0) : 0;
        // A single match has no stages to name. Its length is written on the plate beside the board.
        if (!isRegular && Bg.M.tournament.rounds is [_])
            return;
        if (round.finalRound)
            ShowLabel(2).SetTextMapping(TournamentRoundModel.KeyOfStage(set));
        else
            ShowLabel(2).SetTextMapping("tournaments round title", round.roundIndex + 1);
        if (isRegular)
            ShowSet(ShowLabel(3), round, set);
    }

    /// <summary>
    /// Writes which game of a tournament's round is played. Nothing is written for the last game of the final round.
    /// </summary>
    private static void ShowSet(TextField label, TournamentRoundModel round, int set)
    {
        if (set != 0)
            label.SetTextMapping("tournaments game title", round.numGameSets - set);
        else if (round.finalRound)
            label.text = "";
        else
            label.SetTextMapping("tournaments final title");
    }

    private TextField ShowLabel(int index)
    {
        var label = _tournamentLabels[index];
        label.Node.Active = true;
        label.fontColor = Bg.M.gameCollection.roomId switch
        {
            2 => new SKColor(102, 60, 44),
            3 => new SKColor(123, 163, 134),
            _ => new SKColor(184, 135, 121, 204),
        };
        return label;
    }
}

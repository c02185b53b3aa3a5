using SkiaSharp;

namespace Kestrune.Client.Tests.Game;

/// <summary>A board with nothing around it, and a pointer that plays on it.</summary>
internal sealed class Table : IDisposable
{
    public const string Opening = "24:2 13:5 8:3 6:5 1:-2 12:-5 17:-3 19:-5";

    public Table(string position, string dice, bool isSingleTap = false, int boardId = 1, bool byTouch = false)
    {
        Client = new ClientStage(hasTexts: false);
        Bg.C.game = Sent = new SentMoves();
        Bg.M.tapMethod.isSingleTap = isSingleTap;
        Bg.M.gameCollection.currentBoardId = boardId;
        Positions.SetUp(position, dice);
        var layer = Bg.V.backLayer;
        layer.Active = false;
        Board = BgAssetsCollection.shipped.Template("board")!.Create<BoardView>(layer);
        Board.Node.Get<DragAndDropController>()!.byTouch = byTouch;
        layer.Active = true;
        Client.Run();
        Board.bar.Refresh();
        Board.bearing.Refresh();
        Board.SetInteractable(true);
        Client.Run();
    }

    public ClientStage Client { get; }

    public BoardView Board { get; }

    public SentMoves Sent { get; }

    public Pointer Pointer => Client.Pointer;

    /// <summary>The number of checkers in every place, as the board shows them, in the form of the model.</summary>
    public int[] Shown =>
        [
            .. Enumerable.Range(1, 24).Select(id => Count(Board.GetTriangle(id)!)),
            Count(Board.bar.white),
            Count(Board.bar.black),
            Count(Board.bearing.white),
            Count(Board.bearing.black),
        ];

    public void Tap(DragAndDropArea area) => Tap(Top(area));

    public void Tap(SKPoint place)
    {
        Pointer.Move(place);
        Client.Run();
        Pointer.Press(place);
        Client.Run();
        Pointer.Release(place);
        Client.Run();
    }

    /// <summary>Drags the top checker of an area to a place, and lets it go unless told otherwise.</summary>
    public void Drag(DragAndDropArea area, SKPoint to, bool release = true, Action? everyFrame = null)
    {
        var from = Top(area);
        Pointer.Move(from);
        Client.Run();
        Pointer.Press(from);
        for (var i = 1; i <= 12; i++)
        {
            Client.Run();
            everyFrame?.Invoke();
            Pointer.Move(new SKPoint(from.X + (to.X - from.X) * i / 12, from.Y + (to.Y - from.Y) * i / 12));
        }
        Client.Run(0.1);
        if (release)
            Pointer.Release(to);
        Client.Run();
    }

    public DragAndDropArea Point(int id) => Board.GetTriangle(id)!.area;

    public static SKPoint Top(DragAndDropArea area) => area.GetElementPosition(area.elementCount - 1);

    /// <summary>Checks that nothing has failed, and that the board shows the model's checkers.</summary>
    public void Check()
    {
        Assert.True(Client.Problems.Count == 0, string.Join('\n', Client.Problems));
        Assert.Equal(Bg.M.game.checkers, Shown);
    }

    public void Dispose() => Client.Dispose();

    private static int Count(CheckersDragAndDropArea stack) => stack.checkerCount * (int)stack.GetCheckerColor();
}

/// <summary>Notes the moves that the board sends to the server.</summary>
internal sealed class SentMoves : GameController
{
    private readonly List<string> _sent = [];

    public string Text => string.Join(", ", _sent);

    public override void SendMove(int from, int to) => _sent.Add($"{from}/{to}");

    public override void SendExitMove(int to) => _sent.Add($"bar/{to}");

    public override void SendBearoffMove(int from) => _sent.Add($"{from}/off");
}

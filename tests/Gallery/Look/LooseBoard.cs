using System.Collections;
using Kestrune.Client.Game.Art;

namespace Kestrune.Gallery;

/// <summary>A board without rules: checkers can be carried to any free point, and dice roll when they are pressed.</summary>
public sealed class LooseBoard : Component
{
    private readonly Dictionary<Node, (Stone Stone, int Point)> _checkers = [];
    private readonly List<Node> _dice = [];
    private readonly Chance _chance = new(5);
    private Node _layer = null!;

    /// <summary>Checkers by point: <c>13:1 6:4</c>.</summary>
    public string Mine { get; set; } = "13:1 18:1 6:4 4:3 3:2 2:2";

    public string His { get; set; } = "5:2 12:2 17:3 19:6 20:2";

    /// <summary>How many of mine are off the board.</summary>
    public int Off { get; set; } = 2;

    /// <summary>Dice and cube have been taken away.</summary>
    public bool IsOver { get; set; }

    /// <summary>The point of the selected checker, and those where it may go.</summary>
    public int Selected { get; set; } = 13;

    public int[] Targets { get; set; } = [10, 8];

    public IReadOnlyCollection<Node> Checkers => _checkers.Keys;

    protected override void OnCreate()
    {
        Add("board", Node, BoardGeometry.Frame, new BoardPainter(Board.Lisbon), hittable: false);
        for (var index = 0; index < Off; index++)
            Add("slab", Node, BoardGeometry.SlabAt(true, index), new SlabPainter(Stone.Ivory), hittable: false);
        for (var point = 1; point <= 24; point++)
            AddPoint(point);
        if (!IsOver)
            Add("cube", Node, Around(new SKPoint(566, 80), BoardGeometry.Cube), new CubePainter(2));
        _layer = new Node("checkers", Node).Stretch();
        SetUp(Stone.Ivory, Mine);
        SetUp(Stone.Walnut, His);
        for (var index = 0; !IsOver && index < 2; index++)
            AddDie(index);
        for (var point = 1; point <= 24; point++)
            Arrange(point, seconds: 0);
        if (Selected > 0)
            ShowChoice();
    }

    /// <summary>Lets all dice roll.</summary>
    public void Roll()
    {
        Scene.System<Sounds>().Play("DICE_ROLL_1");
        for (var index = 0; index < _dice.Count; index++)
            Run(Roll(_dice[index], BoardGeometry.DieAt(true, index).Turn));
    }

    private static Node Add(string name, Node parent, SKRect box, Painter painter, bool hittable = true)
    {
        var node = new Node(name, parent).At(box.Left, box.Top, box.Width, box.Height);
        node.Add(new Panel { Painter = painter, Hittable = hittable });
        return node;
    }

    private static SKRect Around(SKPoint middle, float side) =>
        SKRect.Create(middle.X - side / 2, middle.Y - side / 2, side, side);

    private void AddPoint(int point)
    {
        var column = BoardGeometry.Column(point);
        var node = new Node($"point {point}", Node).At(column.Left, column.Top, column.Width, column.Height);
        node.Add<HitArea>();
        var target = node.Add(
            new DropTarget
            {
                Accepts = carried => On(point).All(c => _checkers[c].Stone == _checkers[carried.Node].Stone),
            }
        );
        target.OnDrop.Add(carried => Land(carried.Node, point));
    }

    private void SetUp(Stone stone, string places)
    {
        foreach (var place in places.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var (point, count) = (int.Parse(place.Split(':')[0]), int.Parse(place.Split(':')[1]));
            for (var index = 0; index < count; index++)
            {
                var box = Around(BoardGeometry.CheckerAt(point, index), BoardGeometry.Checker);
                var checker = Add(
                    "checker",
                    _layer,
                    box,
                    new CheckerPainter(stone) { Grain = 1 + (point + index) % 6 }
                );
                _checkers.Add(checker, (stone, point));
                var dragging = checker.Add(
                    new Dragging { MayLift = () => On(_checkers[checker].Point)[^1] == checker }
                );
                dragging.OnLift.Add(ClearChoice);
            }
        }
    }

    private List<Node> On(int point) => [.. _layer.Children.Where(c => _checkers[c].Point == point)];

    private void Land(Node checker, int point)
    {
        var from = _checkers[checker].Point;
        checker.MoveTo(_layer, keepWorldPlace: true);
        checker.MoveToFront();
        _checkers[checker] = (_checkers[checker].Stone, point);
        Scene.System<Sounds>().Play("CHECKER_MOVE_1");
        Arrange(from, 0.15);
        Arrange(point, 0.15);
    }

    private void Arrange(int point, double seconds)
    {
        var stack = On(point);
        for (var index = 0; index < stack.Count; index++)
        {
            stack[index].Tween().MoveLocal(BoardGeometry.CheckerAt(point, index), seconds, Ease.OutCubic);
            var panel = stack[index].Get<Panel>()!;
            var isLast = index == stack.Count - 1;
            panel.Painter = ((CheckerPainter)panel.Painter!) with
            {
                Count = isLast && stack.Count > BoardGeometry.StackHeight ? stack.Count : 0,
            };
        }
    }

    private void ShowChoice()
    {
        if (On(Selected) is not [.., var selected])
            return;
        var marks = new Node("choice", Node).Stretch();
        marks.Hittable = false;
        marks.Index = _layer.Index;
        foreach (var point in Targets)
            Add("target", marks, BoardGeometry.PointBox(point), new TargetPainter(point));
        var ghosts = new Node("ghosts", Node) { Hittable = false }.Stretch();
        foreach (var point in Targets)
            Halo(
                Add(
                    "ghost",
                    ghosts,
                    Around(BoardGeometry.CheckerAt(point, On(point).Count), BoardGeometry.Checker),
                    new CheckerPainter(Stone.Ivory) { Ghost = true }
                )
            );
        selected.Offset = new SKPoint(0, -4);
        Halo(selected);
    }

    /// <summary>Rings breathe, so that the eye finds them.</summary>
    private static void Halo(Node checker)
    {
        var ring = new Node("halo", checker) { Hittable = false }.Stretch();
        ring.Add(new Panel { Painter = new HaloPainter() });
        ring.Tween().Fade(0.7, 0.8, Ease.InOutSine).Loop(yoyo: true);
    }

    private void ClearChoice()
    {
        Node.Child("choice")?.Destroy();
        Node.Child("ghosts")?.Destroy();
        foreach (var checker in _checkers.Keys)
        {
            checker.Offset = default;
            checker.Child("halo")?.Destroy();
        }
    }

    private void AddDie(int index)
    {
        var (place, turn) = BoardGeometry.DieAt(true, index);
        var painter = new DiePainter(Die.White, index == 0 ? 5 : 3) { Turn = turn };
        var die = Add("die", Node, Around(place, BoardGeometry.Die), painter);
        die.Add<Button>().OnClick.Add(Roll);
        _dice.Add(die);
    }

    private IEnumerator Roll(Node die, float rest)
    {
        die.Tween().Kill(complete: true);
        die.Tween().Jump(die.Position, 34, 0.5, Ease.OutQuad, hops: 2);
        var panel = die.Get<Panel>()!;
        for (var face = 0; face < 8; face++)
        {
            panel.Painter = new DiePainter(Die.White, 1 + _chance.Below(6)) { Turn = rest + 45 * (7 - face) };
            yield return Wait.Seconds(0.03 + 0.01 * face);
        }
    }
}

namespace Kestrune.Gallery;

/// <summary>
/// Finds what can't be read in a picture: texts that are cut, tiny, outside the window or under something else, those that
/// run into their neighbour or onto the frame, and buttons that lie over each other. It follows the drawing, so what a
/// popup hides doesn't count, nor does what only passes over a view for a moment. Markers that miss their places count too.
/// </summary>
public sealed class Faults
{
    /// <summary>Smaller type can't be read in a small window.</summary>
    private const float Smallest = 14;

    /// <summary>Units by which things may touch.</summary>
    private const float Tolerance = 3;

    private const float Whole = 0.95f;

    /// <summary>What is as clear as this is done with, and something may lie over it.</summary>
    private const float Faded = 0.45f;

    private readonly List<string> _found = [];
    private readonly List<Thing> _things = [];
    private readonly SKRect _window;

    private Faults(Scene scene) => _window = SKRect.Create(scene.Size);

    public static IReadOnlyList<string> In(Scene scene)
    {
        var faults = new Faults(scene);
        faults.VisitSorted(scene.Root, 1, faults._window);
        foreach (var thing in faults._things)
            if (thing.Node.Get<Label>() is { } label)
                faults.Check(label, thing);
            else if (thing.Node.Get<Button>() is { IsUsable: true } && Area(thing.Seen) > Whole * Area(thing.Place))
                faults.Press(thing);
        faults._found.AddRange(Markers.Astray(scene.Root));
        return faults._found;
    }

    /// <summary>Nodes with a sorting order come after the rest, as in the drawing.</summary>
    private void VisitSorted(Node node, float alpha, SKRect sight)
    {
        var lifted = new List<(Node Node, float Alpha)>();
        Visit(node, alpha, sight, lifted);
        while (lifted.Count > 0)
        {
            var next = lifted.OrderBy(l => l.Node.SortingOrder).ToArray();
            lifted.Clear();
            foreach (var (one, shown) in next)
                Visit(one, shown, sight, lifted);
        }
    }

    private void Visit(Node node, float alpha, SKRect sight, List<(Node, float)> lifted)
    {
        alpha *= node.Alpha;
        if (!node.Active || alpha < Faded)
            return;
        if (IsPassing(node))
        {
            if (node.Get<Panel>()?.Painter is BubblePainter)
                CheckWords(node);
            return;
        }
        if (node.Get<Clip>() is { IsLive: true })
            sight = Meet(sight, node.WorldBounds);
        if (node.Get<StackLayout>() is { IsLive: true, Vertical: false, Fit: false })
            CheckRow(node);
        if (node.Get<Button>() is { IsLive: true } button)
            Add(button, sight);
        foreach (var component in node.Components)
            if (component is Graphic { IsLive: true } graphic && graphic.Color.Alpha * alpha > 80)
                Add(graphic, sight);
        foreach (var child in node.Children)
            if (child.SortingOrder.HasValue)
                lifted.Add((child, alpha));
            else
                Visit(child, alpha, sight, lifted);
    }

    /// <summary>Things on their way, and what explains a view or is unfolded over it, may cover it.</summary>
    private static bool IsPassing(Node node) =>
        node == Bg.V.effectsLayer
        || node.Name == "flights"
        || node.Get<FeatureGuideView>() != null
        || node.Get<SliderView>() != null
        || node.Get<ContestGameTooltipView>() != null
        || node.Get<Panel>()?.Painter is BubblePainter
        // Its letters are made to touch.
        || node.Get<GreatWord>() != null;

    /// <summary>Whatever a bubble covers, its own words must have room.</summary>
    private void CheckWords(Node bubble)
    {
        foreach (var label in bubble.FindAll<Label>().Where(l => l is { IsLive: true, Text.Length: > 0 }))
            Check(label, new Thing(label.Node, InkOf(label), _window, $"'{label.Text}'"));
    }

    /// <summary>A row sets its things side by side whether they have room or not.</summary>
    private void CheckRow(Node row)
    {
        var things = row.Children.Where(c => c.Active && c.Get<LayoutItem>()?.Ignore != true && c.Width > 0).ToArray();
        if (row.Width <= 0 || !things.Any(t => t.Get<Label>() is { Text.Length: > 0 }))
            return;
        var places = things.Select(t => t.ToParent.MapRect(t.Bounds)).ToArray();
        var width = places.Max(p => p.Right) - places.Min(p => p.Left);
        if (width > row.Width + Tolerance)
            _found.Add($"row ({row.Path}) is {width:0} wide in {row.Width:0}");
    }

    private void Add(Graphic graphic, SKRect sight)
    {
        var (node, place) = (graphic.Node, graphic.Node.WorldBounds);
        if (graphic is Label { Text.Length: > 0 } label)
        {
            var text = new Thing(node, InkOf(label), sight, $"'{label.Text}'");
            Cover(text);
            _things.Add(text);
        }
        else if (graphic is ModalBackground or ModalDusk || Area(place) > Area(_window) / 2)
            _things.Clear();
        else if (node.ToWorld.SkewX != 0)
            return;
        else if (graphic is Panel { Painter: not (null or GlowPainter or RingPainter or RaysPainter or ScrimPainter) })
            Cover(new Thing(node, place, sight, "panel"));
        else if (graphic is Picture { Sprite: not null })
        {
            if (node.Name == "icon" && node.FindAbove<BgPopupBase>() != null && place.Top < -Tolerance)
                _found.Add($"picture ({node.Path}) sticks out of the window by {-place.Top:0}");
            // Most pictures have clear corners.
            Cover(new Thing(node, SKRect.Inflate(place, -place.Width / 6, -place.Height / 6), sight, "picture"));
        }
    }

    private void Add(Button button, SKRect sight)
    {
        var thing = new Thing(button.Node, button.Node.WorldBounds, sight, "button");
        foreach (var below in _things)
            // One that covers another wholly is meant to.
            if (
                below.IsButton
                && Share(below, thing) is > 0 and < Whole
                && Share(thing, below) < Whole
                && !IsScrolled(below, thing)
                // The player's own row stays in sight over the others.
                && below.Node.FindAbove<ContestLeaderboardItemView>() == null
            )
                _found.Add($"{below} lies under {thing}");
        _things.Add(thing);
    }

    /// <summary>A click on the middle of a button mustn't meet another one.</summary>
    private void Press(Thing button)
    {
        var met = button.Node.Scene.System<Pointer>().HitAt(button.Node.WorldCenter);
        if (
            met?.FindAbove<Button>()?.Node is not { } other
            || other == button.Node
            || other.IsBelow(button.Node)
            || button.Node.IsBelow(other)
            || Area(other.WorldBounds) > Area(_window) / 2
        )
            return;
        for (var node = other; node != null; node = node.Parent)
            if (IsPassing(node))
                return;
        _found.Add($"a click on {button} meets {other.Path}");
    }

    /// <summary>What lies wholly under something isn't meant to be seen, unless that is a text itself.</summary>
    private void Cover(Thing thing)
    {
        foreach (var below in _things.ToArray())
        {
            var share = Share(below, thing);
            if (share > Whole && !thing.IsText)
                _things.Remove(below);
            else if (share > 0 && below.IsText && !IsScrolled(below, thing))
                _found.Add($"{below} lies under {thing}");
        }
    }

    /// <summary>One of them can be moved out from under the other.</summary>
    private static bool IsScrolled(Thing below, Thing above) =>
        below.Node.FindAbove<ScrollView>() != above.Node.FindAbove<ScrollView>();

    /// <summary>How much of a thing lies under another one that isn't part of it.</summary>
    private static float Share(Thing below, Thing above)
    {
        var common = Meet(below.Seen, above.Seen);
        return common.Width <= Tolerance || common.Height <= Tolerance || above.Node.IsBelow(below.Node)
            ? 0
            : Area(common) / Area(below.Seen);
    }

    private void Check(Label label, Thing thing)
    {
        if (thing.Seen.IsEmpty || label.Node.WorldScale == 0)
            return;
        var size = label.Layout.FontSize * MathF.Abs(label.Node.WorldScale);
        // A voucher's sum is printed on its picture.
        if (size < Smallest && label.Node.FindAbove<GoodsItemView_Voucher>() == null)
            _found.Add($"{thing} is only {size:0.#} high");
        if (label.Layout.IsCut && !label.Ellipsis)
            _found.Add($"{thing} is cut");
        if (label.Layout.Size.Width > label.Node.Width + Tolerance)
            _found.Add($"{thing} is {label.Layout.Size.Width:0} wide in {label.Node.Width:0}");
        else if (label.Wrap && label.Layout.Size.Height > label.Node.Height + Tolerance)
            _found.Add($"{thing} is {label.Layout.Size.Height:0} high in {label.Node.Height:0}");
        if (Area(thing.Seen) < 0.97f * Area(thing.Place) && !CanBeMoved(label.Node))
            _found.Add($"{thing} isn't all in sight");
        if (FrameOf(label.Node) is { } frame && thing.Place.MidY > frame.Top && thing.Place.MidY < frame.Bottom)
        {
            var over = MathF.Max(frame.Left - thing.Place.Left, thing.Place.Right - frame.Right);
            if (over > Tolerance && over < thing.Place.Width / 2)
                _found.Add($"{thing} runs {over:0} over the edge of what holds it");
        }
    }

    /// <summary>The lobby's next table is seen in part, as what a list leads on to, and a board from nearby.</summary>
    private static bool CanBeMoved(Node node) =>
        node.FindAbove<ScrollView>() != null
        || node.FindAbove<HorizontalGroupList>() != null
        || node.FindAbove<World>() != null;

    /// <summary>The room inside the panel that a text lies on.</summary>
    private static SKRect? FrameOf(Node text)
    {
        for (var node = text.Parent; node != null; node = node.Parent)
            if (
                node.Get<Panel>()?.Painter
                is { } painter
                    and not (GlowPainter or RingPainter or RaysPainter or ScrimPainter)
            )
            {
                var rail = painter is WoodFramePainter frame ? frame.Rail : 0;
                return node.ToWorld.MapRect(SKRect.Inflate(node.Bounds, -rail, -rail));
            }
        return null;
    }

    /// <summary>The letters without the room above and below them.</summary>
    private static SKRect InkOf(Label label)
    {
        var ink = SKRect.Empty;
        foreach (var line in label.Layout.Lines)
        {
            var letters = line.Bounds with
            {
                Top = line.Baseline - 0.65f * label.Layout.FontSize,
                Bottom = line.Baseline,
            };
            ink = ink.IsEmpty ? letters : SKRect.Union(ink, letters);
        }
        return label.Node.ToWorld.MapRect(ink);
    }

    private static float Area(SKRect rect) => rect.Width * rect.Height;

    private static SKRect Meet(SKRect a, SKRect b) => a.IntersectsWith(b) ? SKRect.Intersect(a, b) : SKRect.Empty;

    /// <param name="Node">Where it stands.</param>
    /// <param name="Place">All that it covers.</param>
    /// <param name="Sight">Beyond this nothing is seen.</param>
    /// <param name="Name">What it is called in the list.</param>
    private sealed record Thing(Node Node, SKRect Place, SKRect Sight, string Name)
    {
        public SKRect Seen { get; } = Meet(Place, Sight);

        public bool IsButton => Name == "button";

        public bool IsText => Name[0] == '\'';

        public override string ToString() => $"{Name} ({string.Join('/', Node.Path.Split('/').TakeLast(3))})";
    }
}

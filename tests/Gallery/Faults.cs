namespace Kestrune.Gallery;

/// <summary>
/// Finds what can't be read in a picture: texts that are cut, tiny, outside the window or under something else, those
/// that run into their neighbour or onto the frame, and buttons that lie over each other. Everything is looked at in
/// the order in which it is drawn, so what a popup hides doesn't count, nor does what only passes over a view for a
/// moment. Markers that miss their places count too.
/// </summary>
public sealed class Faults
{
    /// <summary>The lowest height of type that can be read in a small window.</summary>
    private const float Smallest = 14;

    /// <summary>The units by which things may lie over each other or stick out.</summary>
    private const float Tolerance = 3;

    private const float Whole = 0.95f;

    /// <summary>The opacity below which a thing counts as gone, so that others may lie over it.</summary>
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

    /// <summary>Visits a node and all below it; those with a sorting order come last, as they are drawn.</summary>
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

    /// <summary>Whether a node may cover others, since it flies, explains a view or was unfolded over it.</summary>
    private static bool IsPassing(Node node) =>
        node == Bg.V.effectsLayer
        || node.Name == "flights"
        || node.Get<FeatureGuideView>() != null
        || node.Get<SliderView>() != null
        || node.Get<ContestGameTooltipView>() != null
        || node.Get<Panel>()?.Painter is BubblePainter
        // The letters of a great word touch on purpose.
        || node.Get<GreatWord>() != null;

    /// <summary>Checks the words in a bubble, which must have room even though the bubble may cover other things.</summary>
    private void CheckWords(Node bubble)
    {
        foreach (var label in bubble.FindAll<Label>().Where(l => l is { IsLive: true, Text.Length: > 0 }))
            Check(label, new Thing(label.Node, InkOf(label), _window, $"'{label.Text}'"));
    }

    /// <summary>
    /// Reports a row with texts that is too narrow for what stands in it. Rows set things side by side whether they
    /// have room or not.
    /// </summary>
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
            // Most pictures have transparent corners, over which others may lie.
            Cover(new Thing(node, SKRect.Inflate(place, -place.Width / 6, -place.Height / 6), sight, "picture"));
        }
    }

    private void Add(Button button, SKRect sight)
    {
        var thing = new Thing(button.Node, button.Node.WorldBounds, sight, "button");
        foreach (var below in _things)
            // A button that covers another one wholly is meant to.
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

    /// <summary>Reports a button when a click on its middle would meet another one.</summary>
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

    /// <summary>
    /// Reports texts that lie partly under a thing. What a picture or a panel covers wholly isn't meant to be seen, and is
    /// forgotten.
    /// </summary>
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

    /// <summary>Whether one of two things can be scrolled out from under the other.</summary>
    private static bool IsScrolled(Thing below, Thing above) =>
        below.Node.FindAbove<ScrollView>() != above.Node.FindAbove<ScrollView>();

    /// <summary>The share of a thing, from 0 to 1, that lies under another one; 0 when the other is part of it.</summary>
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
        // The sum of a voucher belongs to its picture and may be small.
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

    /// <summary>Whether a text lies on something that players can move, so that it may be seen in part.</summary>
    private static bool CanBeMoved(Node node) =>
        node.FindAbove<ScrollView>() != null
        || node.FindAbove<HorizontalGroupList>() != null
        || node.FindAbove<World>() != null;

    /// <summary>The area inside the nearest panel that a text lies on, without the panel's frame; null if there is none.</summary>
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

    /// <summary>The area that a text's letters cover, without the room above and below them.</summary>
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

    /// <param name="Node">The node that is drawn.</param>
    /// <param name="Place">The area that the thing covers when nothing clips it.</param>
    /// <param name="Sight">The area to which the thing is clipped.</param>
    /// <param name="Name">The name of the thing in the list of faults.</param>
    private sealed record Thing(Node Node, SKRect Place, SKRect Sight, string Name)
    {
        public SKRect Seen { get; } = Meet(Place, Sight);

        public bool IsButton => Name == "button";

        public bool IsText => Name[0] == '\'';

        public override string ToString() => $"{Name} ({string.Join('/', Node.Path.Split('/').TakeLast(3))})";
    }
}

namespace Kestrune.Client.UI;

/// <summary>Lifts a part of a screen above the rest, for hints that point at it.</summary>
public class BasicHighlightCanvas : Component
{
    public const int ABOVE_ALL = 10000;

    private int? _originalSortingOrder;
    private bool _wasHittable;

    /// <param name="disableRaycasting">Whether the part can't be clicked meanwhile.</param>
    public void Show(bool disableRaycasting)
    {
        Node.SortingOrder = ABOVE_ALL;
        if (disableRaycasting)
            DisableRaycasting();
    }

    public void Hide()
    {
        Node.SortingOrder = _originalSortingOrder;
        EnableRaycasting();
    }

    public void DisableRaycasting() => Node.Hittable = false;

    public void EnableRaycasting() => Node.Hittable = _wasHittable;

    protected override void OnCreate() => (_originalSortingOrder, _wasHittable) = (Node.SortingOrder, Node.Hittable);
}

/// <summary>The balance of gems in the lobby, for hints that point at it.</summary>
public sealed class GemBalanceCanvas : BasicHighlightCanvas;

/// <summary>The hourly bonus in the lobby, for hints that point at it.</summary>
public sealed class LobbyBonusCanvas : BasicHighlightCanvas;

/// <summary>A part of the lobby's footer, for hints that point at it.</summary>
public sealed class LobbyFooterCanvas : BasicHighlightCanvas;

/// <summary>The button that opens the settings, for hints that point at it.</summary>
public sealed class SettingsButtonCanvas : BasicHighlightCanvas;

namespace Kestrune.Client.Lobby;

/// <summary>Shows the client's only movable tooltip, beside any node that needs an explanation.</summary>
public class TooltipBaseController
{
    private ToolTipBase? _tooltip;

    /// <summary>Whether the tooltip is on the screen; other bubbles then make room for it.</summary>
    public bool isShown => _tooltip is { IsDestroyed: false, Node.IsActiveInTree: true };

    /// <summary>Raised when the tooltip has been shown or hidden.</summary>
    public Signal onChanged { get; } = new();

    public void ShowTooltip(
        string content,
        string contentDefault,
        Node target,
        ToolTipBase.TooltipConfig? config = null,
        Action? onClicked = null
    )
    {
        var tooltip = GetTooltipTemplate();
        tooltip.HangOver(target, target.FindAbove<BgPopupBase>()?.Node ?? Bg.V.lobby?.Node ?? target);
        tooltip.Show(content, contentDefault, config, onClicked);
        onChanged.Raise();
    }

    /// <summary>The client's movable tooltip, created if there is none.</summary>
    public ToolTipBase GetTooltipTemplate()
    {
        if (_tooltip is { IsDestroyed: false })
            return _tooltip;
        _tooltip = ToolTipBase.Create();
        _tooltip.onHidden = onChanged.Raise;
        return _tooltip;
    }
}

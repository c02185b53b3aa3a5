namespace Kestrune.Client.Util;

/// <summary>Arranges layouts whose children never move again.</summary>
public static class LayoutExtensions
{
    /// <summary>Arranges the children of a layout once, and then disables the layout.</summary>
    public static void RebuildOnce(this Layout layoutGroup)
    {
        layoutGroup.Enabled = true;
        layoutGroup.Node.RequestLayout();
        layoutGroup.Scene.Layouts.Settle();
        layoutGroup.Enabled = false;
    }
}

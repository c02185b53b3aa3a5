namespace Kestrune.Client.Util;

/// <summary>Methods for layouts that don't arrange their children by themselves.</summary>
public static class LayoutExtensions
{
    /// <summary>Arranges the children once, and disables the layout.</summary>
    public static void RebuildOnce(this Layout layoutGroup)
    {
        layoutGroup.Enabled = true;
        layoutGroup.Node.RequestLayout();
        layoutGroup.Scene.Layouts.Settle();
        layoutGroup.Enabled = false;
    }
}

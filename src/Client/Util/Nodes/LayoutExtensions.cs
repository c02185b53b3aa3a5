namespace Kestrune.Client.Util;

/// <summary>Methods for layouts that only work when they are told to.</summary>
public static class LayoutExtensions
{
    /// <summary>Arranges the children once.</summary>
    public static void RebuildOnce(this Layout layoutGroup)
    {
        layoutGroup.Enabled = true;
        layoutGroup.Node.RequestLayout();
        layoutGroup.Scene.Layouts.Settle();
        layoutGroup.Enabled = false;
    }
}

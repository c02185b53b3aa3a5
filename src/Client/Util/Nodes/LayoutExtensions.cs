namespace Kestrune.Client.Util;

/// <summary>Layouts that work only when they are told to.</summary>
public static class LayoutExtensions
{
    /// <summary>Arranges the children now, and then leaves them alone.</summary>
    public static void RebuildOnce(this Layout layoutGroup)
    {
        layoutGroup.Enabled = true;
        layoutGroup.Node.RequestLayout();
        layoutGroup.Scene.Layouts.Settle();
        layoutGroup.Enabled = false;
    }
}

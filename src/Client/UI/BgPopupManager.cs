namespace Kestrune.Client.UI;

/// <summary>The one stage on which popups appear, and their queue.</summary>
public class BgPopupManager { }

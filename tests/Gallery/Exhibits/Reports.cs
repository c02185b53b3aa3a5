namespace Kestrune.Gallery;

/// <summary>The view in which players describe what went wrong, to send it with the log.</summary>
public static class Reports
{
    [Exhibit]
    public static void SendLog(Node screen) => BgErrorController.ShowSendLogView();
}

namespace Kestrune.Gallery;

/// <summary>Telling what went wrong.</summary>
public static class Reports
{
    [Exhibit]
    public static void SendLog(Node screen) => BgErrorController.ShowSendLogView();
}

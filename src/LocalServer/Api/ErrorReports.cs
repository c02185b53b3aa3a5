using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>What clients tell of their failures goes to the server's own log.</summary>
internal sealed class ErrorReports(Action<string> log)
{
    /// <summary>The beginning says what happened; what follows are the client's last lines.</summary>
    private const int MostCharacters = 4000;

    public async Task TakeAsync(HttpContext context)
    {
        if (!context.Request.HasFormContentType)
            return;
        var report = (await context.Request.ReadFormAsync())["stack_trace"].ToString();
        log(report.Length > MostCharacters ? report[..MostCharacters] : report);
    }
}

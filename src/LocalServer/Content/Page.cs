using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>A page that the game opens in a browser.</summary>
internal sealed record Page(string Title, string Text)
{
    public Task SendAsync(HttpContext context)
    {
        context.Response.ContentType = "text/html; charset=utf-8";
        return context.Response.WriteAsync(
            $$"""
            <!doctype html>
            <html lang="en">
            <meta charset="utf-8">
            <meta name="viewport" content="width=device-width">
            <title>{{Title}} - Kestrune Backgammon</title>
            <style>
              body { margin: 0; min-height: 100vh; display: grid; place-items: center; color: #fff4df;
                     background: radial-gradient(circle at 50% 25%, #1f5363, #0a222c); font: 20px/1.5 system-ui, sans-serif; }
              main { max-width: 34em; padding: 2em; }
            </style>
            <main>
            <h1>{{Title}}</h1>
            {{Text}}
            </main>
            </html>
            """
        );
    }
}

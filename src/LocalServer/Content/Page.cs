using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>A page for the browser, in the colours of the game.</summary>
/// <param name="Title">The label of the page's title.</param>
/// <param name="Body">What stands below the title, as HTML.</param>
internal sealed record Page(PageTexts Texts, string Title, string Body)
{
    /// <summary>Reads what a visitor has written into a field of a page's form; empty if there is no such field.</summary>
    public static async Task<string> ReadFieldAsync(HttpContext context, string name) =>
        context.Request.HasFormContentType ? $"{(await context.Request.ReadFormAsync())[name]}" : "";

    public Task SendAsync(HttpContext context)
    {
        context.Response.ContentType = "text/html; charset=utf-8";
        return context.Response.WriteAsync(
            $$"""
            <!doctype html>
            <html dir="{{Texts.Direction}}">
            <meta charset="utf-8">
            <meta name="viewport" content="width=device-width">
            <title>{{Texts[Title]}} - Kestrune Backgammon</title>
            <style>
              body { margin: 0; min-height: 100vh; display: grid; place-items: center; color: #fff4df;
                     background: radial-gradient(circle at 50% 25%, #1f5363, #0a222c); font: 20px/1.5 system-ui, sans-serif; }
              main { max-width: 34em; padding: 2em; }
              button { font: inherit; font-weight: 700; color: #fffaf0; background: #2c6f82; border: 0; border-radius: 14px;
                       padding: .6em 1.3em; margin-block: 0 .6em; margin-inline: 0 .5em; cursor: pointer; }
              textarea { font: inherit; box-sizing: border-box; width: 100%; margin-bottom: .6em; padding: .6em; border-radius: 14px; }
              button:first-of-type { background: #1b9a70; }
            </style>
            <main>
            <h1 id="title">{{Texts[Title]}}</h1>
            {{Body}}
            </main>
            </html>
            """
        );
    }
}

using System.Globalization;
using System.Net;
using System.Security.Cryptography;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>
/// The store in the browser, which gives a little more than the one in the game. Players get in with a code from the game,
/// or with an address that contains one. Each code works once.
/// </summary>
/// <param name="isPlaying">Whether a player is in a game or a tournament, which the store doesn't interrupt.</param>
internal sealed class WebShop(
    Store store,
    Payments payments,
    MessagePlan plan,
    Sessions sessions,
    Func<long, bool> isPlaying,
    TimeProvider time
)
{
    private const string Address = "/shop";
    private const string Cookie = "shop";

    /// <summary>The label of the title of the store's pages.</summary>
    private const string Title = "external payment option";
    private const int ConnectedFromStore = 3;
    private const int NotLoggedIn = 10;

    /// <summary>
    /// The letters and digits of codes, without I, O, 0 and 1, which are easily confused when a code is typed by hand.
    /// </summary>
    private const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    private const int CodeLength = 10;

    private readonly Passes _codes = new(time, TimeSpan.FromMinutes(15));
    private readonly Passes _visits = new(time, TimeSpan.FromHours(1));

    /// <summary>The tokens of payments that have begun in the store and weren't made yet.</summary>
    private readonly Passes _purchases = new(time, Payments.Timeout);

    public void Register(ApiTable api)
    {
        api.Add("getExternalStoreToken", (_, session) => Admit(session, "ton", code => code));
        api.Add("getExternalStoreOtp", (_, session) => Admit(session, "url", code => $"{Address}/{code}"));
    }

    public void Map(WebApplication host)
    {
        host.MapGet(Address, context => VisitorOf(context) is { } player ? Show(context, player) : Ask(context));
        host.MapGet($"{Address}/{{code}}", context => Enter(context, (string)context.Request.RouteValues["code"]!));
        host.MapPost(Address, async context => await Enter(context, await Page.ReadFieldAsync(context, "code")));
        host.MapPost($"{Address}/buy/{{package}}", Buy);
    }

    /// <summary>Tells the game of a payment that was just made in a browser, if it began in the store.</summary>
    public void Announce(Payment payment)
    {
        // The player may have gone back to the game before paying.
        if (_purchases.Take(payment.Token) is { } player)
            Disconnect(player);
    }

    private JsonObject Admit(Session? session, string key, Func<string, string> write)
    {
        if (session is null)
            return ApiTable.Refusal(NotLoggedIn);
        var code = RandomNumberGenerator.GetString(Letters, CodeLength);
        _codes.Add(code, session.PlayerId);
        return ApiTable.Success((key, write(code)));
    }

    /// <summary>Lets a player into the store with a code.</summary>
    private Task Enter(HttpContext context, string code)
    {
        if (_codes.Take(code.Trim().ToUpperInvariant()) is not { } player)
            return Ask(context, isExpired: true);
        var visit = RandomNumberGenerator.GetHexString(32, lowercase: true);
        _visits.Add(visit, player);
        context.Response.Cookies.Append(
            Cookie,
            visit,
            new()
            {
                HttpOnly = true,
                SameSite = SameSiteMode.Lax,
                Path = Address,
            }
        );
        Disconnect(player);
        return Leave(context, $"{Address}{context.Request.QueryString}");
    }

    /// <summary>
    /// Tells a player's client to disconnect, but not during a game or a tournament. When the player comes back, the client asks
    /// for what was bought.
    /// </summary>
    private void Disconnect(long player)
    {
        if (!isPlaying(player))
            sessions.Send(player, "L7", ConnectedFromStore);
    }

    /// <summary>Asks the visitor for a code.</summary>
    /// <param name="isExpired">Whether the visitor has come with a code that isn't valid.</param>
    private static Task Ask(HttpContext context, bool isExpired = false)
    {
        var texts = PageTexts.For(context);
        return Send(
            context,
            new(
                texts,
                Title,
                $"""
                <p>{(isExpired ? texts["bonus code gift expired txt"] : "")}</p>
                <p id="code">{texts["web store code"]}</p>
                <form method="post" action="{Address}">
                  <input name="code" autofocus autocomplete="off" maxlength="{CodeLength}" aria-labelledby="code">
                  <button>{texts["external payment continue btn"]}</button>
                </form>
                """
            )
        );
    }

    private Task Show(HttpContext context, long player)
    {
        var texts = PageTexts.For(context);
        var account = store.Do(work => Accounts.Read(work, player));
        var name = $"<bdi>{WebUtility.HtmlEncode(account.Nickname)}</bdi>";
        var shelves = plan
            .Packages.Select(package => package.For(account))
            .Select(package =>
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"""<p><button formaction="{Address}/buy/{package.Id}">${package.Price:0.00}</button> {package.OnWeb.Describe(texts)}</p>"""
                )
            );
        return Send(
            context,
            new(
                texts,
                Title,
                $"""
                <p>{texts["web store welcome"].Replace("{-}", name)}</p>
                <form method="post">{string.Concat(shelves)}</form>
                <p>{texts["test payment txt"]} {texts["web store goods"]}</p>
                """
            )
        );
    }

    private Task Buy(HttpContext context)
    {
        var id = (string)context.Request.RouteValues["package"]!;
        if (
            VisitorOf(context) is not { } player
            || plan.FindPackage(id + Package.Web) is not { } package
            || !plan.IsFromStore(package)
            || payments.BeginOnWeb(player, package) is not { } payment
        )
            return Leave(context, Address);
        _purchases.Add(payment.Token, player);
        return Leave(context, CheckoutPage.AddressOf(payment));
    }

    /// <summary>
    /// The player who visits the store; null when the visit is unknown or has expired, or the player was deleted.
    /// </summary>
    private long? VisitorOf(HttpContext context) =>
        _visits.Find(context.Request.Cookies[Cookie] ?? "") is { } player
        && store.Do(work => Accounts.Exists(work, player))
            ? player
            : null;

    /// <summary>Sends the visitor on to another address, so that a page that is loaded again does nothing twice.</summary>
    private static Task Leave(HttpContext context, string address)
    {
        context.Response.StatusCode = StatusCodes.Status303SeeOther;
        context.Response.Headers.Location = address;
        return Task.CompletedTask;
    }

    private static Task Send(HttpContext context, Page page)
    {
        context.Response.Headers.CacheControl = "no-store";
        return page.SendAsync(context);
    }
}

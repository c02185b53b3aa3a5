/*
 * Shows a payment in the browser and lets the visitor end it. The token in the address selects the
 * payment: a GET shows how far it has come, while a POST adds a choice, ends the payment through
 * Payments and shows the outcome in the same way. The state is read from Payments on each request,
 * so the page can be loaded again at any stage. In debug mode, one more route begins a payment
 * from a JSON order and replies with the address of its page.
 */
using System.Globalization;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>
/// The page on which players pay in their browser, without real money. Developers can also let a payment fail.
/// </summary>
/// <param name="onPaid">Called when a payment has been made, and again if the browser repeats its request.</param>
internal sealed class CheckoutPage(Payments payments, MessagePlan plan, Action<Payment> onPaid, bool isDebug)
{
    public static string AddressOf(Payment payment) => $"/checkout/{payment.Token}";

    public void Map(WebApplication host)
    {
        // This address also fits the route with token and choice, but routing prefers literal
        // segments. Without debug mode, the same request reaches End with "v1" as the token.
        if (isDebug)
            host.MapPost("/checkout/v1/session", Open);
        host.MapGet("/checkout/{token}", context => Show(context, payments.Find(Token(context))));
        host.MapPost("/checkout/{token}/{choice}", End);
    }

    /// <summary>Lets developers begin to pay for a package without an invoice, as the web store does.</summary>
    private async Task Open(HttpContext context)
    {
        var order = await context.Request.ReadFromJsonAsync<Order>();
        // The price picks the package: "4.99" takes the first one in the plan that costs 4.99, and
        // its web variant is paid for.
        if (
            long.TryParse(order?.Customer.Id, out var player)
            && decimal.TryParse(order.PriceDetails.Price, CultureInfo.InvariantCulture, out var price)
            && plan.Packages.FirstOrDefault(package => package.Price == price) is { } package
            && payments.BeginOnWeb(player, package.OnWeb) is { } payment
        )
            await context.Response.WriteAsJsonAsync(
                new
                {
                    url = $"{context.Request.Scheme}://{context.Request.Host}{AddressOf(payment)}",
                    checkoutSessionToken = payment.Token,
                    purchaseId = payment.Token,
                }
            );
        else
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
    }

    private Task End(HttpContext context)
    {
        var payment = payments.End(Token(context), Payment.Read((string?)context.Request.RouteValues["choice"]));
        // Looks at the resulting state and not at the choice, since "paid" comes back as Declined
        // when the package can't be had any more.
        if (payment is { State: PaymentState.Paid })
            onPaid(payment);
        return Show(context, payment);
    }

    private Task Show(HttpContext context, Payment? payment)
    {
        // The same address shows buttons first and the outcome later, so a stored copy would be
        // out of date.
        context.Response.Headers.CacheControl = "no-store";
        var texts = PageTexts.For(context);
        if (payment is null || payments.FindPackage(payment) is not { } package)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return Tell(texts, "checkout unknown").SendAsync(context);
        }
        // Later, Declined and Cancelled share a text. A late payment shows as paid when the page
        // is loaded again after 30 seconds.
        var page = payment.State switch
        {
            PaymentState.Open => Ask(texts, payment, package),
            PaymentState.Paid => Tell(texts, "checkout paid"),
            _ => Tell(texts, "checkout unpaid"),
        };
        return page.SendAsync(context);
    }

    private Page Ask(PageTexts texts, Payment payment, Package package)
    {
        return new(
            texts,
            "test payment title",
            $"""
            <p>{package.Describe(texts)}</p>
            <h2>${package.Price.ToString("0.00", CultureInfo.InvariantCulture)}</h2>
            <form method="post">
              {Button("paid", "test payment pay btn")}
              {(isDebug ? Button("declined", "test payment decline btn") : "")}
              {Button("cancelled", "checkout cancel")}
            </form>
            <p>{texts["test payment txt"]}</p>
            """
        );

        // Payment.Read interprets the choice, so it has to name a PaymentState; an unknown word
        // becomes Open, which leaves the payment as it is.
        string Button(string choice, string label) =>
            $"""<button formaction="{AddressOf(payment)}/{choice}">{texts[label]}</button>""";
    }

    /// <summary>A page with nothing but a title and a text, whose labels differ only at the end.</summary>
    private static Page Tell(PageTexts texts, string label) => new(texts, $"{label} title", $"<p>{texts[label]}</p>");

    private static string Token(HttpContext context) => (string)context.Request.RouteValues["token"]!;

    private sealed record Order(Customer Customer, PriceDetails PriceDetails);

    private sealed record Customer(string Id);

    private sealed record PriceDetails(string Price);
}

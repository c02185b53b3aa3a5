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
        if (isDebug)
            host.MapPost("/checkout/v1/session", Open);
        host.MapGet("/checkout/{token}", context => Show(context, payments.Find(Token(context))));
        host.MapPost("/checkout/{token}/{choice}", End);
    }

    /// <summary>Lets developers begin to pay for a package without an invoice, as the web store does.</summary>
    private async Task Open(HttpContext context)
    {
        var order = await context.Request.ReadFromJsonAsync<Order>();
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
        if (payment is { State: PaymentState.Paid })
            onPaid(payment);
        return Show(context, payment);
    }

    private Task Show(HttpContext context, Payment? payment)
    {
        context.Response.Headers.CacheControl = "no-store";
        if (payment is null || payments.FindPackage(payment) is not { } package)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return new Page("No such purchase", "<p>Return to the game and try again.</p>").SendAsync(context);
        }
        return (payment.State == PaymentState.Open ? Ask(payment, package) : Conclude(payment)).SendAsync(context);
    }

    private Page Ask(Payment payment, Package package) =>
        new(
            "Test purchase",
            $"""
            <p>{package.Describe()} for ${package.Price.ToString("0.00", CultureInfo.InvariantCulture)}</p>
            <form method="post">
              {Button(payment, "paid", "Pay")}
              {(isDebug ? Button(payment, "declined", "Make the payment fail") : "")}
              {Button(payment, "cancelled", "Cancel")}
            </form>
            <p>No real money is charged.</p>
            """
        );

    private static Page Conclude(Payment payment) =>
        payment.State == PaymentState.Paid
            ? new("Thank you", "<p>What you bought is waiting for you in the game. You can close this page.</p>")
            : new("Nothing was bought", "<p>You can close this page and return to the game.</p>");

    private static string Button(Payment payment, string choice, string text) =>
        $"""<button formaction="{AddressOf(payment)}/{choice}">{text}</button>""";

    private static string Token(HttpContext context) => (string)context.Request.RouteValues["token"]!;

    private sealed record Order(Customer Customer, PriceDetails PriceDetails);

    private sealed record Customer(string Id);

    private sealed record PriceDetails(string Price);
}

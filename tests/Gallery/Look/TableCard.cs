using Kestrune.Client.Lobby.Art;
using Outlook = Kestrune.Client.Lobby.Art.Outlook;

namespace Kestrune.Gallery;

/// <summary>A table of the lobby's carousel.</summary>
public sealed class TableCard : Component, ICarouselPage
{
    [FromView]
    private Panel _card = null!;

    [FromView]
    private Button _play = null!,
        _main = null!;

    [FromView]
    private Node _padlock = null!,
        _shade = null!;

    /// <summary>Which view of the city it shows.</summary>
    public int Outlook { get; set; }

    public bool Locked { get; set; }

    protected override void OnCreate()
    {
        _card.Painter = new TableCardPainter(new CityPainter(Cities.Lisbon, Outlook, Views.Shipped.Pictures))
        {
            Recommended = true,
            Locked = Locked,
        };
        _padlock.Active = Locked;
        _main.Node.Active = !Locked;
        _play.Interactable = !Locked;
        if (Locked)
            _play.Node.Find<Label>()!.Text = "Lvl. 12";
    }

    public void OnPageMove(float distance)
    {
        var aside = Math.Min(1, MathF.Abs(distance));
        var size = 1 - .096f * aside;
        Node.Scale = new SKPoint(size, size);
        _main.Node.Alpha = 1 - aside;
        _main.Node.Active = !Locked && aside < 1;
        _shade.Alpha = Math.Clamp(MathF.Abs(distance) - 1, 0, 1);
    }
}

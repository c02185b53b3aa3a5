using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>
/// A plate that tells what games bring at some tables, or only names a table. A click on the plate chooses its table.
/// </summary>
public sealed class OutOfStepView : Component
{
    /// <summary>The opacity of a plate's content while the plate's tables are closed to the player.</summary>
    private const float Closed = 0.4f;

    /// <summary>The size of a plate that shows packs.</summary>
    private static readonly SKSize WithPacks = new(204, 168);

    /// <summary>The degrees by which the packs lean, in turn to the left and to the right.</summary>
    private const float Lean = 3;

    [FromView]
    private readonly Panel _plate = null!;

    [FromView]
    private readonly Node _brings = null!,
        _packs = null!,
        _from = null!;

    [FromView]
    private readonly Template _pack = null!;

    [FromView]
    private readonly Picture _coin = null!,
        _picture = null!,
        _fromPicture = null!;

    [FromView]
    private readonly Label _bringsText = null!,
        _stake = null!,
        _fromMoney = null!,
        _fromText = null!;

    public StakeStep Step { get; private set; } = null!;

    public bool IsChosen
    {
        set => _plate.Painter = new PlatePainter { Turn = value };
    }

    /// <param name="step">The range of tables on the plate, and what a game brings at these tables.</param>
    /// <param name="picture">The picture beside what a game brings; null where games only fill the bar.</param>
    /// <param name="height">The height of the plate if it shows no packs.</param>
    public void Init(StakeStep step, Sprite? picture, float height)
    {
        Step = step;
        var isOpen = step.Table != null;
        var hasPacks = step.Packs.Count > 0;
        var (isMoney, content) = (step.Brings == "" && !hasPacks, Bg.assets.content);
        Node.Size = hasPacks ? WithPacks : new(Node.Width, height);
        ShowPacks(step.Packs);
        _brings.Height = height - _from.Height;
        _coin.Node.Active = _stake.Node.Active = isMoney;
        _stake.Text = Currency.Long(step.From);
        _bringsText.Text = step.Brings;
        _bringsText.Node.Active = !isMoney;
        _picture.Sprite = picture;
        _picture.Node.Active = picture != null && !isMoney;
        _brings.Active = !hasPacks;
        _brings.Alpha = _packs.Alpha = isOpen ? 1 : Closed;
        _fromPicture.Sprite = content.Sprite(isOpen ? "coin" : "lock");
        _fromPicture.Node.Active = !isMoney;
        _fromMoney.Text = $"{Currency.Long(step.From)}+";
        _fromMoney.Node.Active = isOpen && !isMoney;
        _fromText.Text =
            isMoney ? Bg.M.lobby.GetRoomByTableId(step.Table!.id)?.GetLocalName() ?? ""
            : isOpen ? ""
            : Bg.M.text.GetText("place opens at", step.Level);
        _fromText.Node.Active = !isOpen || isMoney;
        Node.Get<Button>()!.Interactable = isOpen;
    }

    private void ShowPacks(IReadOnlyList<int> rarities)
    {
        _packs.Active = rarities.Count > 0;
        foreach (var (index, rarity) in rarities.Index())
        {
            var pack = _pack.Create(_packs);
            var foil = pack.Child("foil")!;
            foil.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>($"album-pack_{rarity}");
            foil.Rotation = index % 2 == 0 ? -Lean : Lean;
            foreach (var (place, star) in pack.Child("stars")!.Children.Index())
                star.Active = place < rarity;
        }
    }
}

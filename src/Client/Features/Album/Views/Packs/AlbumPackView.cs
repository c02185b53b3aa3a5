using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>The packs of one kind: shows how many there are, and the one that is opened.</summary>
public sealed class AlbumPackView : Component
{
    private const int MAX_INDICATOR_PACKS_AMOUNT = 99;

    [FromView]
    private readonly Label _indicatorTxt = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Panel _whole = null!,
        _open = null!,
        _strip = null!,
        _shape = null!;

    [FromView]
    private readonly Node _stars = null!,
        _aceMark = null!,
        _trail = null!;

    [FromView]
    private readonly Node _cardBoomLogo = null!,
        _rarityManiaLogo = null!,
        _aceBoostLogo = null!;

    [FromView]
    private readonly Emitter _shreds = null!;

    [FromView]
    private readonly AlbumBingoPackModule _bingoModule = null!;

    private BaseAlbumController _album = null!;
    private int _index;
    private SKPoint _place;
    private SKPoint _scale;

    public Button button => _btn;

    /// <summary>Where the cards come out of the pack, in the scene.</summary>
    public SKPoint Mouth => Node.ToWorld.MapPoint(new SKPoint(Node.Width / 2, 40));

    private Animator Anim => Node.Get<Animator>()!;

    /// <param name="index">The index of the kind of packs; 0 for the most common one.</param>
    /// <param name="onClick">Called to open a pack.</param>
    public void Init(BaseAlbumController album, int index, Action<int, AlbumPackView> onClick)
    {
        (_album, _index, _place, _scale) = (album, index, Node.Position, Node.Scale);
        Anim.KeepsState = true;
        var rarity = index + 1;
        _whole.Painter = new PackPainter(rarity);
        _open.Painter = new PackPainter(rarity, PackPiece.Open);
        _strip.Painter = new PackPainter(rarity, PackPiece.Strip);
        _shape.Painter = new PackPainter(rarity, PackPiece.Shape);
        for (var i = 0; i < _stars.Children.Count; i++)
            _stars.Children[i].Active = i < rarity;
        (_stars.Active, _aceMark.Active) = (rarity < album.aceRarity, rarity == album.aceRarity);
        _btn.OnClick.Add(() =>
        {
            if (!album.isInteractable)
                return;
            SetTrailActive(true);
            onClick(index, this);
            Anim.Play("pack_click");
        });
        UpdateView();
    }

    /// <summary>Puts the pack back into its place, and shows how many are left.</summary>
    public void UpdateView()
    {
        Node.Tween().Kill();
        (Node.Rotation, Node.Position, Node.Scale) = (0, _place, _scale);
        HideModifiers();
        SetTrailActive(false);
        var count = _album.GetPacksAmount(_index);
        _btn.Interactable = count > 0;
        _bingoModule.ShowTotalPacksWithBingoItems(_album.GetBingoPacksAmount(_index));
        _indicatorTxt.Text = Currency.FormatNumber_Max(count, MAX_INDICATOR_PACKS_AMOUNT);
        Anim.Play(count > 0 ? "pack_idle_has_packs" : "pack_idle_no_packs");
    }

    /// <summary>Lets the pack glow, and shows what makes it better than others.</summary>
    public void GetPackReadyForOpenSequence()
    {
        Node.MoveToFront();
        Anim.Play("pack_glow");
        HideModifiers();
        var logo = _album.openPackModifier switch
        {
            ePackModifier.AceBoost => _aceBoostLogo,
            ePackModifier.RarityMania => _rarityManiaLogo,
            ePackModifier.CardBoom => _cardBoomLogo,
            _ => null,
        };
        if (logo == null)
            return;
        logo.Active = true;
        logo.Tween().Scale(1, 0.4, Ease.OutBack, from: 0.2);
    }

    public void DisablePackNotUsedInOpenSequence() => Anim.Play("pack_fade_out");

    /// <summary>Tears off the upper end of the pack.</summary>
    public void TearOpen()
    {
        SetTrailActive(false);
        Anim.Play("pack_tear");
        _shreds.Play();
    }

    /// <summary>Lets the pack pulse as a card leaves it.</summary>
    public void Pulse() => Anim.Play("pack_pulse", 1);

    /// <summary>Fades the empty pack out while its cards fly away.</summary>
    public void Leave() => Anim.Play("pack_leave");

    public void SetTrailActive(bool isActive) => _trail.Active = isActive;

    private void HideModifiers() =>
        (_cardBoomLogo.Active, _rarityManiaLogo.Active, _aceBoostLogo.Active) = (false, false, false);
}

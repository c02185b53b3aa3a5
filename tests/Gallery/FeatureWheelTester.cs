using Kestrune.Client.Common;
using Kestrune.Client.Features.Framework;

namespace Kestrune.Gallery;

/// <summary>Shows the wheel below its node with some prizes, and lets it stop at a given wedge.</summary>
public sealed class FeatureWheelTester : Component
{
    private IBaseFeature _baseFeature = null!;

    public bool isDoubled { get; set; }

    /// <summary>The prizes of the wedges as messages write them, separated by spaces.</summary>
    public string prizes { get; set; } = "{C,1} {G,20} {PR,3} {MR,4} {K,1,5} {C,6}";

    /// <summary>The pictures that <see cref="InitWithSprites"/> shows on the wedges in place of prizes.</summary>
    public IReadOnlyList<Sprite> sprites { get; set; } = [];

    private IFeatureWheel Wheel => Node.Find<IFeatureWheel>()!;

    private List<QuillmarGoodsList> WheelPrizes => [.. prizes.Split(' ').Select(prize => Goods.Read($"{{{prize}}}"))];

    public void SetBaseFeature(IBaseFeature baseFeature) => _baseFeature = baseFeature;

    /// <summary>Shows the wheel and turns it at once.</summary>
    public void TestInitWithSpin(int index)
    {
        var (goods, won) = (WheelPrizes, Slot(index));
        Run(Wheel.InitWithSpinStart(_baseFeature, isDoubled, goods, won, goods[won]));
    }

    /// <summary>Shows the wheel, which turns when its own button is clicked.</summary>
    public void TestInitWithButton(int index)
    {
        var (goods, won) = (WheelPrizes, Slot(index));
        Run(Wheel.Init(_baseFeature, isDoubled, goods, () => Run(Wheel.StartSpin(won, goods[won]))));
    }

    public void InitWithSprites(int index)
    {
        var won = Slot(index);
        Run(Wheel.InitWithSpinStart(_baseFeature, isDoubled, sprites, won, WheelPrizes[won]));
    }

    private int Slot(int index) => Math.Clamp(index, 0, WheelPrizes.Count - 1);
}

namespace Kestrune.Client.Game;

/// <summary>Celebrates a double for a moment.</summary>
public class LuckySevenVariantEffectView : PassingEffect
{
    public void Init() => ComeAndGo();
}

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Stands on what belongs to one of the two kinds of piggy banks; only that of the configuration is there.</summary>
public class OldPiggyNewPiggy : Component
{
    public bool isNewPiggy { get; set; }

    protected override void OnStart() => Choose();

    public void Choose() => Node.Active = isNewPiggy == Bg.M.isNewPiggy;
}

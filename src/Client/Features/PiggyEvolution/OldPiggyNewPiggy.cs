namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Shows its node only if that belongs to the kind of piggy bank that the configuration uses.</summary>
public class OldPiggyNewPiggy : Component
{
    public bool isNewPiggy { get; set; }

    protected override void OnStart() => Choose();

    public void Choose() => Node.Active = isNewPiggy == Bg.M.isNewPiggy;
}

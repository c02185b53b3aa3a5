namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Hides its node if that belongs to the kind of piggy bank that the configuration doesn't use.</summary>
public class OldPiggyNewPiggy : Component
{
    public bool isNewPiggy { get; set; }

    protected override void OnStart() => Choose();

    public void Choose() => Node.Active = isNewPiggy == Bg.M.isNewPiggy;
}

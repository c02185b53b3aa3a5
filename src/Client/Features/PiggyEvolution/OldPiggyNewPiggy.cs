namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Hides a node that belongs to the kind of piggy bank that isn't in use.</summary>
public class OldPiggyNewPiggy : Component
{
    public bool isNewPiggy { get; set; }

    protected override void OnStart() => Choose();

    public void Choose() => Node.Active = isNewPiggy == Bg.M.isNewPiggy;
}

namespace Kestrune.Client.Features.Framework;

/// <summary>Fills the labels below its node with the texts of numbered keys: <c>rules_1</c>, <c>rules_2</c> and so on.</summary>
public sealed class LocalizationView : Component
{
    public string prefix { get; set; } = "";

    protected override void OnStart()
    {
        foreach (var (index, text) in Node.FindAll<Label>(includeInactive: true).Index())
            text.AddTextFieldAndLocalise($"{prefix}_{index + 1}");
    }
}

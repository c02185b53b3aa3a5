namespace Kestrune.Client.Messaging;

/// <summary>The action of a message's button.</summary>
/// <param name="id">The number of the action in <see cref="BgIMSConsts"/>.</param>
/// <param name="value">The details of the action; null when it needs none.</param>
public sealed class IMSAction(int id, IMSActionValue? value)
{
    public int Id => id;

    public IMSActionValue? Value => value;

    public override string ToString() => $"ID: {id}\nValues: {value}";
}

/// <summary>The details of a button's action, such as the package that it buys.</summary>
/// <param name="Value">The id of a package or room, or whatever else the action is about.</param>
/// <param name="ExternalPackageId">A package's name at the store that takes the money.</param>
/// <param name="ExtraData">What the server has added for itself. Requests for the action send it back unchanged.</param>
/// <param name="PlanId">The id of a feature's plan.</param>
public sealed record IMSActionValue(
    string Value = "",
    string ExternalPackageId = "",
    string ExtraData = "",
    int PlanId = 0
)
{
    public override string ToString() =>
        $"ExtPackageID: {ExternalPackageId}, extraData: {ExtraData},  value: {Value}, planId: {PlanId}";
}

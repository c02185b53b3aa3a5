namespace Kestrune.Client.Messaging;

/// <summary>What is to happen when a trigger fires.</summary>
public sealed class IMSEvent
{
    /// <param name="id">The number of the trigger, as text.</param>
    /// <param name="decisions">In the order in which they are carried out.</param>
    public IMSEvent(string id, List<IMSDecision> decisions)
    {
        (Id, Decisions) = (id, decisions);
        foreach (var decision in decisions)
            decision.ImsEvent = this;
    }

    public string Id { get; }

    public List<IMSDecision> Decisions { get; }
}

/// <summary>One step of an event.</summary>
/// <param name="id">What is to be done, one of the decisions of <see cref="BgIMSConsts"/>.</param>
/// <param name="weight">How much it matters to the service.</param>
/// <param name="values">What it needs to know.</param>
/// <param name="interactionZoneIds">The messages that it shows, in their order.</param>
public sealed class IMSDecision(int id, int weight, List<string> values, List<string> interactionZoneIds)
{
    public IMSEvent? ImsEvent { get; internal set; }

    public int Id => id;

    public int Weight => weight;

    public List<string> Values => values;

    public List<string> InteractionZoneIds => interactionZoneIds;

    public override string ToString() =>
        $"[IMSDecision: Id={id} values={string.Join(',', values)} iZones={string.Join(',', interactionZoneIds)}]";
}

namespace Kestrune.Client.Messaging;

/// <summary>In-app messages: which offers show on which triggers.</summary>
public class BgIMSController { }

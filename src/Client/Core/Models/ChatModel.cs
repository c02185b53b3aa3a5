namespace Kestrune.Client.Core;

/// <summary>Words said during a game.</summary>
public class ChatModel { }

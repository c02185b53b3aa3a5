namespace Kestrune.Client.Lobby;

/// <summary>A part of a view that wants to know what the whole view shows.</summary>
public interface IModelReceiver<in T>
{
    void SetModel(T model);
}

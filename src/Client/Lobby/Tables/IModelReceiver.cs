namespace Kestrune.Client.Lobby;

/// <summary>A part of a view that needs the model of the whole view.</summary>
public interface IModelReceiver<in T>
{
    void SetModel(T model);
}

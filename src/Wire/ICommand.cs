namespace Kestrune.Wire;

/// <summary>Names the code of the messages that it sends or handles.</summary>
public interface ICommand
{
    string Code { get; }
}

using System.Runtime.CompilerServices;

namespace Kestrune.Client.Tests;

/// <summary>
/// Makes the shared store of images large enough for the many clients that run at once in this process, so that they don't paint
/// everything anew.
/// </summary>
internal static class ManyScenes
{
    [ModuleInitializer]
    internal static void MakeRoom() => ImageStore.Shared.LeastBudget = 1024 * 1024 * 1024;
}

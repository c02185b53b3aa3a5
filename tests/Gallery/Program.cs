using Kestrune.Gallery;

// dotnet run --project tests/Gallery [-- NAME]            leafs through the exhibits in a window
// dotnet run --project tests/Gallery -- --write DIR [NAME…] writes their pictures;
//     de, ar… and 960x540… among the names hang them in that language and size
if (args is ["--write", var folder, .. var names])
    return Writing.Run(folder, names);
if (args is ["--write"])
{
    Console.Error.WriteLine("Say where to: --write DIR [NAME…]");
    return 1;
}
try
{
    new Walk(args.FirstOrDefault()).Run();
    return 0;
}
catch (PlatformException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

// Hands over the command line and returns the server's exit code.
return await Kestrune.LocalServer.ServerProgram.RunAsync(args);

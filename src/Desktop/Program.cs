Console.WriteLine("Kestrune Backgammon");

Console.WriteLine("Kestrune Backgammon server");

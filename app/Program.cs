System.Console.WriteLine("The game opens here."); return 1;

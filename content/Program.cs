System.Console.WriteLine("The content builder comes with the first lessons."); return 1;

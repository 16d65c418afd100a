using Zerin.Engine.Bench;

// Prints figures and no verdicts: they depend on the computer and on what else it does.
switch (args is [var name, ..] ? name : "")
{
    case "sprites":
        SpriteBench.Run();
        break;
    case "layers":
        LayerBench.Run();
        break;
    case "still":
        StillBench.Run();
        break;
    case "start":
        StartBench.Run();
        break;
    case "game":
        GameBench.Run(args.ElementAtOrDefault(1) ?? GameBench.UsualSize);
        break;
    case "books":
        GameBench.Read();
        break;
    case "device":
        GameBench.CompareDevices();
        break;
    case "hearing":
        HearingBench.Run();
        break;
    default:
        Console.Error.WriteLine("Which figures? One of: sprites, layers, still, start, hearing, game, books, device.");
        return 2;
}

return 0;

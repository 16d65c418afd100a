using Kivo.Server;

if (args is not [var port, ..] || !int.TryParse(port, out var number))
{
    Console.Error.WriteLine("Usage: ./serve PORT [CONTENT PACK] [DATA FOLDER]");
    return 2;
}

var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
try
{
    await using var service = await LocalService.Start(new LocalServiceOptions
    {
        Port = number,
        ContentFolder = args.ElementAtOrDefault(1),
        DataFolder = args.ElementAtOrDefault(2) ?? Path.Combine(home, "kivo"),
        Log = Console.Error.WriteLine,
    });
    Console.WriteLine($"The service answers at {service.Address}. Press Ctrl+C to stop it.");
    var stopped = new TaskCompletionSource();
    Console.CancelKeyPress += (_, key) =>
    {
        key.Cancel = true;
        stopped.TrySetResult();
    };
    await stopped.Task;
    return 0;
}
catch (StartException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

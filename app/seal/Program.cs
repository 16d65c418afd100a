using Kivo.Seal;

if (args is not [var bundle])
{
    Console.Error.WriteLine("Usage: seal BUNDLE.app. Nothing may be written into it afterwards.");
    return 2;
}

Bundle.Seal(bundle);
return 0;

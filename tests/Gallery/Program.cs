using Studio.Engine;
using Studio.Gallery;

var names = new List<string>();
string? pngFolder = null;
int width = 540;
double seconds = 1.5;
for (int i = 0; i < args.Length; i++)
{
    switch (args[i])
    {
        case "--png" when i + 1 < args.Length:
            pngFolder = args[++i];
            break;
        case "--width" when i + 1 < args.Length:
            width = int.Parse(args[++i], System.Globalization.CultureInfo.InvariantCulture);
            break;
        case "--at" when i + 1 < args.Length:
            seconds = double.Parse(args[++i], System.Globalization.CultureInfo.InvariantCulture);
            break;
        case "--list":
            foreach (var scene in SceneCatalog.All)
            {
                Console.WriteLine(scene.FullName);
            }

            return 0;
        case "--help":
            Console.WriteLine("gallery [NAME…]                 a window to browse the scenes; layouts reload when they are saved");
            Console.WriteLine("gallery --png FOLDER [NAME…]    pictures, without a display (--width PIXELS, --at SECONDS)");
            Console.WriteLine("gallery --list                  the names");
            return 0;
        default:
            names.Add(args[i]);
            break;
    }
}

if (pngFolder is not null)
{
    return PngWriter.Write(pngFolder, names, width, seconds) == 0 ? 0 : 1;
}

try
{
    GalleryWindow.Run(names);
    return 0;
}
catch (NoDisplayException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

using System.Globalization;
using Studio.Engine;
using Studio.Gallery;

var names = new List<string>();
string? pngFolder = null;
int width = 540;
int height = 0;
double[] times = [];
string language = "en-US";
string steps = "";
var extras = SampleExtras.None;
for (int i = 0; i < args.Length; i++)
{
    switch (args[i])
    {
        case "--png" when i + 1 < args.Length:
            pngFolder = args[++i];
            break;
        case "--width" when i + 1 < args.Length:
            width = int.Parse(args[++i], CultureInfo.InvariantCulture);
            break;
        case "--height" when i + 1 < args.Length:
            height = int.Parse(args[++i], CultureInfo.InvariantCulture);
            break;
        case "--at" when i + 1 < args.Length:
            times = [.. args[++i].Split(',').Select(time => double.Parse(time, CultureInfo.InvariantCulture)).Order()];
            break;
        case "--language" when i + 1 < args.Length:
            language = args[++i];
            break;
        case "--advert":
            extras |= SampleExtras.Advert;
            break;
        case "--rich":
            extras |= SampleExtras.Riches;
            break;
        case "--click" when i + 1 < args.Length:
            steps = args[++i];
            break;
        case "--list":
            foreach (var scene in SceneCatalog.All)
            {
                Console.WriteLine(scene.FullName);
            }

            return 0;
        case "--reference":
            Reference.Write();
            return 0;
        case "--help":
            Console.WriteLine("""
                gallery [NAME…]                 a window to browse the scenes; layouts reload when they are saved
                gallery --png FOLDER [NAME…]    pictures, without a display
                gallery --list                  the names
                gallery --reference             writes the tables of docs/layouts.md anew
                  --language de                 texts of another language: de, ar, ja, th, ko, ru
                  --width PIXELS                of a picture, 540 if not said
                  --height PIXELS               of a taller or wider window: 1280 and 728 is a small laptop's
                  --advert                      with an advert below the game
                  --rich                        a player with a long name and a million gems
                  --at 1,2,4                    the seconds at which to draw, not at the end; several make a strip
                  --click "OpenButton, 1, Yes"  parts to click on before, and seconds to wait
                """);
            return 0;
        case var option when option.StartsWith('-'):
            Console.Error.WriteLine($"There is no option {option}; --help lists them.");
            return 2;
        default:
            names.Add(args[i]);
            break;
    }
}

var scenes = SceneCatalog.Matching(names).ToArray();
if (scenes.Length == 0)
{
    Console.Error.WriteLine($"No scene is named like {string.Join(", ", names)}.");
    return 2;
}

if (pngFolder is not null)
{
    var failed = new PngWriter(pngFolder, width, height, times, language, steps, extras).Write(scenes);
    if (failed.Count > 0)
    {
        Console.Error.WriteLine($"{failed.Count} of {scenes.Length} scenes failed: {string.Join(", ", failed)}");
    }

    return failed.Count == 0 ? 0 : 1;
}

try
{
    GalleryWindow.Run(scenes, language, extras);
    return 0;
}
catch (NoDisplayException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

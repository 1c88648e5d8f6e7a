/*
 * Reads the command line, selects the scenes whose names match, and either saves them as pictures
 * or opens them in a window. Options are collected in the variables below, while --list,
 * --reference and --help do their work at once and end the program. With --png, PngWriter draws
 * the scenes; otherwise GalleryWindow shows them and uses only the language and the extras. The
 * exit code is 0 for success, 1 for failed scenes or a missing display, and 2 for a wrong option
 * or name.
 */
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
        // Options with a value match only if another argument follows, and ++i consumes it so that
        // it isn't taken for a scene's name. Without a value, the option falls through to the
        // error for unknown options.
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
            // Sorted, because a scene runs forward from one capture to the next: 4,1,2 is drawn as
            // 1, 2, 4. The invariant culture makes 1.5 mean the same on every computer.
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
                gallery [NAME…]                 opens a window with the scenes; reloads layouts when they are saved
                gallery --png FOLDER [NAME…]    saves pictures of the scenes; needs no display
                gallery --list                  lists all scenes
                gallery --reference             updates the reference in docs/layouts.md
                  --language de                 another language: de, ar, ja, th, ko, ru
                  --width PIXELS                the width of the pictures, 540 by default
                  --height PIXELS               the height, for other formats: a small laptop has 1280 x 728
                  --advert                      shows an advert below the game
                  --rich                        gives the player a long name and a million gems
                  --at 1,2,4                    draws at these seconds instead of at the end, as a strip
                  --click "OpenButton, 1, Yes"  clicks on these parts first, and waits for these seconds
                """);
            return 0;
        // Must stay below the known options, since it catches anything that starts with a dash.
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
    Console.Error.WriteLine($"No scene has a name that contains {string.Join(" or ", names)}.");
    return 2;
}

if (pngFolder is not null)
{
    var failed = new PngWriter(pngFolder, width, height, times, language, steps, extras).Write(scenes);
    if (failed.Count > 0)
    {
        Console.Error.WriteLine($"{failed.Count} of {scenes.Length} scenes failed: {string.Join(", ", failed)}");
    }

    // One failed scene is enough for exit code 1, though the others are still drawn, so a script
    // can rely on the code.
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

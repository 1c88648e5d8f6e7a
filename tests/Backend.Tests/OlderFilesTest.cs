/*
 * Starts the services with a copy of the authored data files from which a file and several entries
 * have been removed, and checks that defaults fill the gaps while the host's own entries win. All
 * changes are made before the start, and the results are observed through two players, a socket
 * and a web page.
 */
using System.Text.Json.Nodes;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>Hosts with their own authored files can keep them when they update the services.</summary>
public sealed class OlderFilesTest
{
    [Fact]
    public async Task Entries_missing_from_older_service_data_files_use_the_defaults()
    {
        string folder = Directory.CreateTempSubdirectory("older-").FullName;
        string data = AuthoredFiles.CopyTo(folder);
        File.Delete(Path.Combine(data, "link-pages.json"));
        Change("social.json", rules =>
        {
            rules.Remove("givenNames");
            // A list that the host supplies replaces the default one and is not merged with it, so
            // "owl" is the only image offered below.
            rules["avatars"] = new JsonArray("owl");
        });
        Change("notifications.json", texts =>
        {
            texts["en"]!.AsObject().Remove("guild_news_joined");
            texts["en"]!["guild_news_removed"] = new JsonArray("Bye", "{name}");

            // A language that a host has added uses English texts where its own are missing.
            texts["it"] = new JsonObject();
        });
        await using (var services = await BackendApp.Start(Path.Combine(folder, "services"), settings: ["--ServiceData=" + data]))
        {
            using var ana = await TestPlayer.Enter(services.Address);
            using var ben = await TestPlayer.Enter(services.Address);
            Assert.NotEmpty(ana.Game.Social.Profiles.Me!.ScreenNameWithoutSuffix);
            Assert.Equal(["owl"], ana.Game.Social.Profiles.AvailableProfileImages);

            // Chooses the empty "it" texts, so both titles below must come from English: the first
            // from the defaults, because the host's file lacks it, and the second, "Bye", from the
            // host's own file.
            await ben.Ask("Init", ("Language", "it-IT"));
            // Opened before the team events, so that the notifications about them can be heard on
            // it.
            using var line = await TestSocket.Open(ben);
            long team = (await ana.Ask("Team/Create", ("TeamName", "Old friends"), ("Emblem", "lion"), ("JoinPolicy", 1)))
                .RawResponse.SafeGetDict("NewTeam")!.SafeGetLong("TeamId");
            await ben.Ask("Team/Join", ("TeamId", team), ("Level", 1));
            await ana.Ask("Team/ApproveInvite", ("PlayerId", ben.Id));
            Assert.Equal("Welcome to the team!", (await line.Hear("Notification")).SafeGetString("Title"));
            await ana.Ask("Team/KickPlayer", ("PlayerId", ben.Id));
            Assert.Equal("Bye", (await line.Hear("Notification")).SafeGetString("Title"));

            using var browser = new HttpClient();
            // The page's text can only come from the defaults, since link-pages.json was deleted.
            Assert.Contains("Open Zomper", await browser.GetStringAsync($"{services.Address}/App/1"), StringComparison.Ordinal);
        }

        Directory.Delete(folder, recursive: true);

        // Rewrites one file in the copied folder. The file must exist and hold a JSON object, or
        // this throws.
        void Change(string name, Action<JsonObject> change)
        {
            string file = Path.Combine(data, name);
            var json = JsonNode.Parse(File.ReadAllText(file))!.AsObject();
            change(json);
            File.WriteAllText(file, json.ToJsonString());
        }
    }
}

/*
 * Checks how saves, archives and log files are stored, fetched and protected, both through the
 * game's own client code and through signed URLs requested directly over HTTP. The tests share one
 * backend, whose clock is only moved forward, so time that one test skips has also passed for
 * those that run later. Each test therefore begins with its own TestGame, and opens saves to get a
 * session before it expects to store anything.
 */
using System.Diagnostics;
using System.Net;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class SavesTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task A_saved_game_can_be_fetched_again()
    {
        using var game = new TestGame(backend.Address);
        var saves = await game.OpenSaves();
        // Fetching succeeds without a state if nothing was saved yet. That has to be
        // distinguishable from a failed request, for which Successful is false.
        Assert.True(await game.Do(() => saves.Fetch(TestGame.Blob)) is { Successful: true, State: null });
        Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1, 2, 3])));
        Assert.True(await game.Do(() => saves.Archive(TestGame.Blob, [4])));
        var fetched = await game.Do(() => saves.Fetch(TestGame.Blob));
        // The archive was written later under the same name, but must not replace the save.
        Assert.Equal([1, 2, 3], fetched.State!.PayLoad.ToByteArray());
        Assert.Equal("1.0.000", fetched.State.ApplicationVersion);
    }

    [Fact]
    public async Task Only_the_device_that_started_last_may_save()
    {
        using var old = new TestGame(backend.Address);
        var saves = await old.OpenSaves();
        bool isTold = false;
        old.Storage.OnStorageSessionInvalidated += () => isTold = true;
        Assert.True(await old.Do(saves.ValidateSession));
        // Opening the saves again on the same device must not end its own session.
        await old.OpenSaves();
        Assert.True(await old.Do(saves.ValidateSession));

        using var other = new TestGame(backend.Address);
        // With the identity files of the first device, the second one signs in to the same
        // account, so the two compete for one session.
        foreach (string file in Directory.EnumerateFiles(old.DataFolder, "__identity*"))
        {
            File.Copy(file, Path.Combine(other.DataFolder, Path.GetFileName(file)));
        }

        await other.OpenSaves();
        Assert.False(await old.Do(saves.ValidateSession));
        Assert.True(isTold);

        // Uploads that had already begun are refused, too.
        Assert.False(await old.Do(() => saves.Save(TestGame.Blob, [1])));
        Assert.Null((await old.Do(() => saves.Fetch(TestGame.Blob))).State);
    }

    [Fact]
    public async Task Deleting_an_account_frees_disk_space()
    {
        var records = new FileInfo(Path.Combine(backend.DataFolder, "services.db"));
        using var game = new TestGame(backend.Address);
        var saves = await game.OpenSaves();
        Assert.True(await game.Do(() => saves.Save(TestGame.Blob, new byte[15_000_000])));
        Assert.True(await game.Do(() => saves.Archive(TestGame.Blob, new byte[15_000_000])));
        // Waits until the uploads have reached the main database file. Without this, the later
        // check for a small file could pass before the file has ever grown.
        await WaitUntil(length => length > 10_000_000);
        Assert.True((await game.Do(game.Accounts.DeleteUserAccount)).Successful);
        backend.Time.Ahead += TimeSpan.FromMinutes(2);
        // The file itself has to shrink. Deleting rows in SQLite only marks their pages as free,
        // which wouldn't change its length.
        await WaitUntil(length => length < 10_000_000);

        async Task WaitUntil(Func<long, bool> isSo)
        {
            // FileInfo remembers the length it has read, so it must be refreshed before each new
            // comparison.
            for (var patience = Stopwatch.StartNew(); !isSo(records.Length); records.Refresh())
            {
                Assert.True(patience.Elapsed < TimeSpan.FromSeconds(20), $"The records take {records.Length} bytes");
                await Task.Delay(50);
            }
        }
    }

    [Fact]
    public async Task The_oldest_log_files_are_deleted_to_make_room_for_new_ones()
    {
        using var game = new TestGame(backend.Address);
        await game.OpenSaves();
        using var client = new HttpClient();
        string[] days = ["1", "2", "3", "4"];
        foreach (string day in days)
        {
            (await client.PutAsync(await Sign(SignedUrlAction.Post, day), new ByteArrayContent(new byte[1_000_000]))).EnsureSuccessStatusCode();
        }

        foreach (string day in days)
        {
            // The first upload had to give way to the fourth, so three files of 1,000,000 bytes
            // fit within the limit here. Status 403 stands for "nothing stored".
            Assert.Equal(day == days[0] ? HttpStatusCode.Forbidden : HttpStatusCode.OK, (await client.GetAsync(await Sign(SignedUrlAction.Get, day))).StatusCode);
        }

        async Task<string> Sign(SignedUrlAction action, string day) => (await game.Do(() => game.Storage.GetSignedUrl(new(action, "LogFile", day))))!.FullUrl;
    }

    [Fact]
    public async Task A_signed_URL_allows_one_action_on_one_file_until_it_expires()
    {
        using var game = new TestGame(backend.Address);
        await game.OpenSaves();
        var read = await game.Do(() => game.Storage.GetSignedUrl(new(SignedUrlAction.Get, "GameSave", TestGame.Blob)));
        var write = await game.Do(() => game.Storage.GetSignedUrl(new(SignedUrlAction.Post, "GameSave", TestGame.Blob)));
        using var client = new HttpClient();

        Assert.Equal(HttpStatusCode.Forbidden, (await client.GetAsync(read!.FullUrl)).StatusCode);
        Assert.Equal(HttpStatusCode.NoContent, await Put(write!.FullUrl));
        Assert.Equal(HttpStatusCode.OK, (await client.GetAsync(read.FullUrl)).StatusCode);

        // Only "nothing stored" may have status 403, because the game would otherwise start with a new player record.
        Assert.Equal(HttpStatusCode.Unauthorized, await Put(read.FullUrl));
        // The action is part of what is signed, so changing it in the URL makes the signature
        // invalid.
        Assert.Equal(HttpStatusCode.Unauthorized, await Put(read.FullUrl.Replace("write=False", "write=True")));
        Assert.Equal(HttpStatusCode.Unauthorized, (await client.GetAsync(write.FullUrl)).StatusCode);
        // If the replaced text weren't in the URL, the request would succeed with status 200 and
        // the test would fail, so this also notices a changed URL format.
        Assert.Equal(HttpStatusCode.Unauthorized, (await client.GetAsync(read.FullUrl.Replace("PlayerState-11", "PlayerState-12"))).StatusCode);
        Assert.Equal(HttpStatusCode.Unauthorized, (await client.GetAsync(read.FullUrl.Split("&signature")[0])).StatusCode);
        Assert.Equal(HttpStatusCode.BadRequest, await Put(write.FullUrl, 0));
        // This is 16,777,217 bytes, one more than 16 MiB.
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, await Put(write.FullUrl, (16 << 20) + 1));

        backend.Time.Ahead += TimeSpan.FromDays(6.5);
        Assert.Equal(HttpStatusCode.OK, (await client.GetAsync(read.FullUrl)).StatusCode);
        // The URL is still valid after 6.5 days but not after 13, so it expires somewhere in
        // between.
        backend.Time.Ahead += TimeSpan.FromDays(6.5);
        Assert.Equal(HttpStatusCode.Unauthorized, (await client.GetAsync(read.FullUrl)).StatusCode);

        async Task<HttpStatusCode> Put(string url, int length = 3)
        {
            using var request = new HttpRequestMessage(HttpMethod.Put, url) { Content = new ByteArrayContent(new byte[length]) };
            // The client waits for the server's consent before sending the content. A refused
            // upload thus ends with a status code rather than with a connection that breaks while
            // 16 MiB are being sent.
            request.Headers.ExpectContinue = true;
            return (await client.SendAsync(request)).StatusCode;
        }
    }

    [Fact]
    public async Task No_signed_URL_is_issued_without_a_session_or_for_an_unknown_file()
    {
        using var game = new TestGame(backend.Address);
        Assert.False(await game.Do(() => game.Storage.Init(GameConstants.AppId, "game", "user", "1.0.000", "device", true)));
        await game.OpenSaves();
        Assert.Null(await game.Do(() => game.Storage.GetSignedUrl(new(SignedUrlAction.Get, "Secrets", "1"))));
        // The session is valid here and the kind of file is known, so it is the name leading out
        // of the folder that is refused.
        Assert.Null(await game.Do(() => game.Storage.GetSignedUrl(new(SignedUrlAction.Get, "GameSave", "../services.key"))));
    }
}

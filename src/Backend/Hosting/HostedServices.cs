/*
 * Starts the backend for a host who runs it as a program, and turns expected failures into one
 * line of text and exit code 1. Run creates the backend, prints warnings about misspelt settings,
 * tests the data folder, reads the authored files and opens the database before it begins to
 * serve. An exception from any of these steps goes through Explain, which either words it for the
 * host or leaves it unhandled.
 */
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using Studio.Services.Discovery;

namespace Studio.Backend;

/// <summary>Runs the services as a program of their own. If something prevents them from starting, the host gets a one-line explanation.</summary>
public static class HostedServices
{
    /// <summary>Runs until the program is stopped. Returns its exit code.</summary>
    public static async Task<int> Run(string[] args, TextWriter errors)
    {
        try
        {
            await using var backend = BackendApp.Create(args);
            foreach (string warning in SettingsCheck.FindMisspelt(backend.Configuration))
            {
                await errors.WriteLineAsync(warning);
            }

            // Must come before the database is opened, because closing one of its files afterwards
            // would release this program's locks on it.
            CheckFolder(backend.Services.GetRequiredService<DataFolder>(), backend.Configuration["DataFolder"]);
            ReadData(backend.Services);
            // The result isn't needed: resolving the database here makes a failure in its
            // construction appear before the services accept connections.
            backend.Services.GetRequiredService<Database>();
            await backend.RunAsync();
            return 0;
        }
        catch (Exception e) when (Explain(e) is { } reason)
        {
            await errors.WriteLineAsync("The services can't run: " + reason);
            return 1;
        }
    }

    /// <summary>
    /// Returns null for an unknown error, so that the filter in Run doesn't match and the exception
    /// keeps its stack trace. The order of the cases matters: AccessDenied and Database.Full must
    /// precede the general cases for their types. Some cases recognise library errors by their
    /// text, so a library update can break them. "onfiguration value" lacks its first letter to
    /// match both capitalisations.
    /// </summary>
    private static string? Explain(Exception error) => error switch
    {
        CryptographicException => $"The certificate can't be read: {error.Message} Check the settings Path, KeyPath and Password in Kestrel:Certificates:Default.",
        SocketException { SocketErrorCode: SocketError.AccessDenied } =>
            "The address in the setting urls can't be used: on most systems, only the administrator can use ports below 1024. Choose another port, or put a proxy in front of the services.",
        SocketException => $"The address in the setting urls can't be used: {error.Message}.",
        FormatException or InvalidOperationException when error.StackTrace?.Contains("BindingAddress", StringComparison.Ordinal) == true => $"The setting urls is wrong: {error.Message}",
        InvalidOperationException when error.Message.Contains("HTTPS endpoint", StringComparison.Ordinal) =>
            "There is no certificate for https in the setting urls. Name one in Kestrel:Certificates:Default:Path.",
        InvalidOperationException when error.Message.Contains("onfiguration value", StringComparison.Ordinal) => error.Message,
        SqliteException { SqliteErrorCode: Database.Full } => "There is not enough free disk space for the database.",
        WrongSettingException or WrongOwnerException or SqliteException or IOException or UnauthorizedAccessException or JsonException or InvalidDataException => error.Message,
        _ => null,
    };

    /// <summary>
    /// Tests by writing, since permissions alone don't tell whether a write succeeds. Refused
    /// access to an existing folder is reported as a wrong owner, and other failures as a wrong
    /// setting. Without a setting, the message shows the folder that was actually tried.
    /// </summary>
    private static void CheckFolder(DataFolder folder, string? setting)
    {
        string probe = folder.File("writable");
        try
        {
            File.WriteAllText(probe, "");
            File.Delete(probe);
        }
        catch (UnauthorizedAccessException) when (Path.GetDirectoryName(probe) is { } path && Directory.Exists(path))
        {
            throw new WrongOwnerException(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new WrongSettingException("DataFolder", setting ?? Path.GetDirectoryName(probe), $"a folder that the user {Environment.UserName} can write into");
        }

        // Checks all files now: opening and closing them later would release this program's locks on the database.
        foreach (string file in folder.FindFiles())
        {
            try
            {
                using var opened = new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            }
            catch (UnauthorizedAccessException)
            {
                // This happens after the services were once started by the administrator.
                throw new WrongOwnerException(file);
            }
            catch (IOException)
            {
                // Another program is using the file.
            }
        }
    }

    /// <summary>Reads all authored files, because a game couldn't tell its player which of them is invalid.</summary>
    private static void ReadData(IServiceProvider services)
    {
        BackendApp.LoadServices(services);
        string answer = services.GetRequiredService<DiscoveryService>().Describe("", "");
        try
        {
            ServiceDiscoveryResponse.Parser.ParseJson(answer);
        }
        catch (Exception e) when (e is Google.Protobuf.InvalidProtocolBufferException or FormatException or InvalidOperationException)
        {
            // Wrapped because Explain passes on the message of an InvalidDataException, which
            // names the file to correct.
            throw new InvalidDataException($"discovery.json contains something that the game can't read: {e.Message}", e);
        }
    }
}

return await Studio.Backend.HostedServices.Run(args, Console.Error);

Console.WriteLine("usage: play [--data DIR] [--seed N] [SCRIPT]");

Console.WriteLine("Haulvane");
